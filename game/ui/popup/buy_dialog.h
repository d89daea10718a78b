#pragma once

#include "engine/draw/picture.h"
#include "game/core/extensions.h"
#include "game/ui/popup/dialog_panel.h"

#include <string>

namespace orbrush {

class Image;
class ZibDialogButton;
class ZibText;

/// Offers one product, by a button that says the price.
class ZibBuyDialogUI : public IZibDialog {
public:
    struct Content {
        Picture icon;
        std::string title, description;
        DialogAnswer price;
        std::string bonusCoin;
        bool showRibbon = false; // there is a sale
        ZibPivot pivot = ZibPivot::None;
        std::function<void()> otherwise = nullptr; // when the player doesn't want it
    };

    Ref<ZibText> titleText, descriptionText, bonusCoinTxt;
    Ref<Image> icon;
    Ref<ZibDialogButton> buyButton;
    Ref<Object> ribbon;

    void Initialize(const Content& content);
    void ClosePressed() { ButtonClicked(""); }
    static void Describe(Members& members);
};

} // namespace orbrush
