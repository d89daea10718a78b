#include "game/shop/packs/pack_theme_controller.h"

#include "engine/object/component_type.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<PackThemeUIController> PACK_THEME_UI_CONTROLLER("PackThemeUIController");

void PackThemeUIController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, PackThemeUIController, setActive, uiTheme, position, pos_welcome, pos_premimum,
                    pos_christmas, textElement, setFont, welcomeFont, premiumFont, christmasFont,
                    setFontColor, welcomeTextColor, premiumTextColor, christmasTextColor);
}

void PackThemeUIController::SetTheme(SeasonalPackManager::PackType pack) {
    const auto ofPack = [pack](const auto& welcome, const auto& premium, const auto& christmas) {
        return pack == SeasonalPackManager::WELCOME   ? welcome
               : pack == SeasonalPackManager::PREMIUM ? premium
                                                      : christmas;
    };
    if (setActive)
        GetObject().SetActive(pack == uiTheme);
    if (position)
        GetObject().SetAnchoredPosition(ofPack(pos_welcome, pos_premimum, pos_christmas));
    if (setFont)
        textElement->SetFontMaterial(ofPack(welcomeFont, premiumFont, christmasFont));
    if (setFontColor)
        textElement->SetColor(ofPack(welcomeTextColor, premiumTextColor, christmasTextColor));
}

} // namespace orbrush
