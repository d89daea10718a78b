#include "game/shop/packs/pack_theme_item.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/shop/packs/banner_line.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<PackThemeItem> PACK_THEME_ITEM("PackThemeItem");
const ComponentName<SpecialPackExtras> SPECIAL_PACK_EXTRAS("SpecialPackExtras");

constexpr BannerNumber WELCOME_LIKES{"SpecialPackExtras.WelcomeLikePercentage", 75, 81, true},
    WELCOME_TAKES{"SpecialPackExtras.WelcomeTakePercentage", 62, 81, true},
    WELCOME_FRIENDS{"SpecialPackExtras.WelcomeFrndNum", 5, 11, true};

} // namespace

void PackThemeItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, PackThemeItem, isColor, welcome, premium, christmas, welcomeCol, premiumCol,
                    christmasCol);
}

void PackThemeItem::SetTheme(SeasonalPackManager::PackType packType) {
    const bool isPremium = packType == SeasonalPackManager::PREMIUM,
               isChristmas = packType == SeasonalPackManager::CHRISTMAS;
    Image& image = *GetObject().Get<Image>();
    if (isColor)
        image.color = isPremium ? premiumCol : isChristmas ? christmasCol : welcomeCol;
    else
        image.sprite = isPremium ? premium : isChristmas ? christmas : welcome;
}

void SpecialPackExtras::Describe(Members& m) {
    Component::Describe(m);
    m.Add("MotivationText", &SpecialPackExtras::MotivationText).Required();
}

void SpecialPackExtras::SetTexts() {
    MotivationText->Set(GetWelcomePackBannerText());
}

std::string SpecialPackExtras::GetWelcomePackBannerText() {
    return BannerLine(WELCOME_LIKES, WELCOME_TAKES, WELCOME_FRIENDS, true);
}

} // namespace orbrush
