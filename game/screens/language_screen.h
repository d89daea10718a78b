#pragma once

#include "engine/draw/picture.h"
#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <functional>

namespace orbrush {

class ScrollView;
class ZibText;

/// One language, by its own name. Marks the one that the game speaks.
class LanguageButton final : public ZibButtonInteractable {
public:
    Ref<ZibText> displayText, selectedText; // for the two looks
    Picture btnNormalSprite, btnSelectedSprite;

    void Set(const std::string& label, const std::string& code, bool isRTLCode,
             std::function<void()> whenChosen);

    void OnEnabled() override;
    void OnClick() override;
    static void Describe(Members& members);

    bool IsChosen() const;

private:
    void ShowChoice();

    std::string value; // its code
    std::function<void()> onClose;
};

/// The pop-up: all languages of the text table.
class LanguageUIContent final : public Component {
public:
    Ref<LanguageButton> buttonTemplate;
    Ref<Object> parent; // of the buttons
    Ref<ScrollView> scrollRect;

    void Show();
    void Close();
    static void Describe(Members& members);

private:
    void MakeButtons();
    void ScrollToChoice();
    bool isInited = false;
};

/// Keeps the pop-up, which is made when it is first asked for.
class LanguagePopup : public ZibSingletonSafe<LanguagePopup> {
public:
    static constexpr const char* resourceName = "LanguageUIContent[OFF]";

    void Show();

private:
    Ref<LanguageUIContent> content;
};

class LanguageUIButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
