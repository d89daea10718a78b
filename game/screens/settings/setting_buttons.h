#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class ZibText;

/// Closes the settings; a level goes on.
class SettingCloseButton final : public ZibEscapeButton {
public:
    void OnClick() override;
};

/// The way out: of a level, from the map to the home screen, from there out of the game, and from the second
/// page of the settings back to the first.
class SettingExitButton final : public ZibButtonInteractable {
public:
    Ref<ZibText> buttonText;
    Ref<Image> icon;
    Picture levelIcon, menuIcon, backIcon, backIconRTL;

    void OnEnabled() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    void ShowLabel();
};

} // namespace orbrush
