#include "game/shop/packs/pack_theme_item.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<PackThemeItem> PACK_THEME_ITEM("PackThemeItem");
const ComponentName<SpecialPackExtras> SPECIAL_PACK_EXTRAS("SpecialPackExtras");

/// Drawn once, and kept.
int KeptNumber(const std::string& name, int lowest, int highest) {
    const std::string key = "SpecialPackExtras." + name;
    if (App().obscuredStore->GetInt(key) == 0)
        App().obscuredStore->SetInt(key, App().random.Range(lowest, highest + 1));
    return App().obscuredStore->GetInt(key);
}

} // namespace

void PackThemeItem::Describe(Members& m) {
    Component::Describe(m);
    m.Add("isColor", &PackThemeItem::isColor);
    m.Add("welcome", &PackThemeItem::welcome);
    m.Add("premium", &PackThemeItem::premium);
    m.Add("christmas", &PackThemeItem::christmas);
    m.Add("welcomeCol", &PackThemeItem::welcomeCol);
    m.Add("premiumCol", &PackThemeItem::premiumCol);
    m.Add("christmasCol", &PackThemeItem::christmasCol);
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
    switch (App().random.Range(0, 3)) {
    case 0:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT1,
                                   std::to_string(KeptNumber("WelcomeLikePercentage", 75, 81)) + "%");
    case 1:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT2,
                                   std::to_string(KeptNumber("WelcomeTakePercentage", 62, 81)) + "%");
    default:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT3, KeptNumber("WelcomeFrndNum", 5, 11));
    }
}

} // namespace orbrush
