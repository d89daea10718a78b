#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

#include <functional>
#include <string>

namespace orbrush {

class Image;
class ScrollView;
class ZibText;

/// A country to choose.
class FlagChangeButton final : public ZibButtonInteractable {
public:
    Ref<Image> icon;
    Ref<ZibText> code;
    Picture btnNormalSprite, btnSelectedSprite;

    /// `label` stands below the flag.
    void Set(const std::string& flagId, const std::string& label, std::function<void()> onClose);
    void ShowSelection();
    /// Whether it shows the player's flag.
    bool IsSelected() const;

    void OnClick() override;
    static void Describe(Members& members);

private:
    std::string FlagId;
    std::function<void()> OnClose;
};

/// The pop-up with the flags of all countries, and one that is nobody's.
class FlagChangeView final : public Component {
public:
    Ref<FlagChangeButton> buttonTemplate;
    Ref<Object> parent; // of the buttons
    Ref<ScrollView> scrollRect;

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    Routine ShowSelection();
    void MakeButtons();
    void AddButton(const std::string& flagId, const std::string& label);
    bool isInited = false;
};

} // namespace orbrush
