#pragma once

#include "engine/draw/picture.h"
#include "game/core/extensions.h"
#include "game/ui/popup/dialog_panel.h"

#include <string>

namespace orbrush {

class Image;
class ZibDialogButton;
class ZibText;

/// Offers one product. Its answer is the price, or nothing.
class ZibBuyDialogUI : public IZibDialog {
public:
    struct Content {
        Picture icon;
        std::string title, description, price, bonusCoin;
        bool showRibbon = false; // there is a sale
        ZibPivot pivot = ZibPivot::None;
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
