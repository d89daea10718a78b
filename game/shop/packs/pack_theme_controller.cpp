#include "game/shop/packs/pack_theme_controller.h"

#include "engine/object/component_type.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<PackThemeUIController> PACK_THEME_UI_CONTROLLER("PackThemeUIController");

void PackThemeUIController::Describe(Members& m) {
    Component::Describe(m);
    m.Add("setActive", &PackThemeUIController::setActive);
    m.Add("uiTheme", &PackThemeUIController::uiTheme);
    m.Add("position", &PackThemeUIController::position);
    m.Add("pos_welcome", &PackThemeUIController::pos_welcome);
    m.Add("pos_premimum", &PackThemeUIController::pos_premimum);
    m.Add("pos_christmas", &PackThemeUIController::pos_christmas);
    m.Add("textElement", &PackThemeUIController::textElement);
    m.Add("setFont", &PackThemeUIController::setFont);
    m.Add("welcomeFont", &PackThemeUIController::welcomeFont);
    m.Add("premiumFont", &PackThemeUIController::premiumFont);
    m.Add("christmasFont", &PackThemeUIController::christmasFont);
    m.Add("setFontColor", &PackThemeUIController::setFontColor);
    m.Add("welcomeTextColor", &PackThemeUIController::welcomeTextColor);
    m.Add("premiumTextColor", &PackThemeUIController::premiumTextColor);
    m.Add("christmasTextColor", &PackThemeUIController::christmasTextColor);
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
