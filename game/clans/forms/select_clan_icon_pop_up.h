#pragma once

#include "game/ui/input/button.h"

#include <functional>

namespace orbrush {

class Image;

/// An emblem to choose.
class ClanIconChangeButton final : public ZibButtonInteractable {
public:
    Ref<Image> icon;

    void Set(int _iconId, std::function<void(int)> onClose);
    void OnClick() override;
    static void Describe(Members& members);

private:
    int clanIconId = 0;
    std::function<void(int)> OnClose;
};

/// Where a clan gets its emblem.
class SelectClanIconPopUp final : public Component {
public:
    Ref<ClanIconChangeButton> buttonTemplate; // copied for each

    void Show(std::function<void(int iconId)> onClanIconSelected);
    void Close();
    static void Describe(Members& members);
};

} // namespace orbrush
