#include "game/services/seasonal_pack_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/time/easter.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/unlock_levels.h"
#include "game/services/billing/product_ids.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/constants.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>
#include <cctype>

namespace orbrush {
namespace {

PreferenceStore& Store() {
    return *App().obscuredStore;
}

} // namespace

void SeasonalPackManager::Init() {
    App().scenes.Loaded.Add(this, &SeasonalPackManager::OnSceneLoaded);
    ZibFireConfigManager::ConfigUpdated.Add(this, &SeasonalPackManager::Refresh);
    IsEligibleToShowThemePack = IsPackPurchased(WELCOME) || IsPackSeen(WELCOME);
    Refresh();
}

void SeasonalPackManager::OnSceneLoaded(Scene& scene, bool) {
    if (scene.buildIndex != Constants::Levels::MAP && scene.buildIndex != Constants::Levels::GAME)
        return;
    Refresh();
    CheckCurrentThemePack();
}

// --- The season

std::optional<ThemeCode> SeasonalPackManager::LiveSeason() {
    const int year = ZibUnbiasedTime::UtcNow().Year(); // the game may run on into the next one
    ChristmasTime.emplace(year, 12, 1, year, 12, 31);
    ValentinesTime.emplace(year, 2, 4, year, 2, 16);
    HalloWeenTime.emplace(year, 10, 1, year, 11, 1);
    if (ThemeForTest())
        return ThemeForTest();
    if (ValentinesTime->IsLive())
        return ThemeCode::Valentines;
    if (ChristmasTime->IsLive())
        return ThemeCode::Christmas;
    if (HalloWeenTime->IsLive())
        return ThemeCode::Halloween;
    return EasterDetector::IsEaster() ? std::optional(ThemeCode::Easter) : std::nullopt;
}

std::string SeasonalPackManager::GetFolder() const {
    std::string folder = GetThemeName();
    std::ranges::transform(folder, folder.begin(),
                           [](unsigned char letter) { return char(std::tolower(letter)); });
    return folder;
}

void SeasonalPackManager::Refresh() {
    const ThemeCode now = LiveSeason().value_or(ThemeCode::Regular);
    if (now == season)
        return;
    season = now;
    IsChristmas = season == ThemeCode::Christmas;
    onThemeChange();
}

// --- What was seen and bought

std::string SeasonalPackManager::KeyOf(PackType pack) {
    constexpr const char* KEYS[] = {"Pack",       "Welcome", "Premium",     "Independence", "Christmas",
                                    "ValenTines", "Easter",  "Environment", "Halloween"};
    if (pack == NONE)
        ZibLog::Error("SeasonalPackManager : Unknown pack: NONE");
    return KEYS[pack];
}

bool SeasonalPackManager::IsPackPurchased(PackType pack) {
    return Store().GetBool(KeyOf(pack) + "Purchased");
}

bool SeasonalPackManager::IsPackSeen(PackType pack) {
    return Store().GetBool(KeyOf(pack) + "Seen");
}

void SeasonalPackManager::SetPackSeen(PackType pack) {
    Store().SetBool(KeyOf(pack) + "Seen", true);
    Store().SetText(KeyOf(pack) + "SeenTime", ZibExtensions::ToZibString(ZibUnbiasedTime::UtcNow()));
}

void SeasonalPackManager::SetPackPurchased(PackType pack) {
    Store().SetBool(KeyOf(pack) + "Purchased", true);
    if (pack == HALLOWEEN && !CurrentThemePackData) // a late payment comes before the map is seen
        ReadOffer();
    if (pack == HALLOWEEN && CurrentThemePackData) {
        CurrentThemePackData->PackPurchased();
        SaveOffer();
    } else if (pack == WELCOME && !timeToStartThemePack) {
        timeToStartThemePack = ZibUnbiasedTime::Now() + TimeSpan::FromDays(1);
    }
}

// --- The season's offer

bool SeasonalPackManager::IsPackLive() const {
    return season == ThemeCode::Valentines && CurrentThemePackData && CurrentThemePackData->IsLive();
}

std::string SeasonalPackManager::GetThemePackBillingId() const {
    constexpr const char* PACKS[] = {ProductIds::DEAL_PACK_1, ProductIds::DEAL_PACK_2,
                                     ProductIds::DEAL_PACK_3};
    const size_t step = CurrentThemePackData ? size_t(CurrentThemePackData->BillingId) : std::size(PACKS);
    return step < std::size(PACKS) ? PACKS[step] : "";
}

TimeSpan SeasonalPackManager::CurrentPackRemaingTime() const {
    return CurrentThemePackData ? CurrentThemePackData->GetRemainingTime() : TimeSpan();
}

/// Once somebody may get such offers, he may for as long as the game runs.
bool SeasonalPackManager::CanShowThemePack() {
    if (!ZibUnbiasedTime::IsNetworkTimeUpdated() || season != ThemeCode::Valentines)
        return false;
    if (timeToStartThemePack)
        IsEligibleToShowThemePack |= *timeToStartThemePack < ZibUnbiasedTime::Now();
    else // by then everybody has seen the welcome pack
        IsEligibleToShowThemePack |= ReportFacts::All().maxLevel() > UnlockLevels::WELCOME_PACK_LEVEL_SECOND;
    return IsEligibleToShowThemePack;
}

void SeasonalPackManager::CheckCurrentThemePack() {
    constexpr int DAYS = 1;
    if (!CanShowThemePack())
        return;
    if (!CurrentThemePackData)
        ReadOffer();
    else if (CurrentThemePackData->themecode != season)
        CurrentThemePackData.reset();
    if (!CurrentThemePackData)
        StartOffer(ThemePack(1, 1, 0, DAYS, season));
    else if (!CurrentThemePackData->IsLive() && CurrentThemePackData->CanShowNextPack())
        StartOffer(CurrentThemePackData->Next(DAYS, season));
}

void SeasonalPackManager::ReadOffer() {
    CurrentThemePackData =
        ZibJsonConvert::DeserializeObscuredPrefs<std::optional<ThemePack>>(PP_CURRENT_THEME_PACK_KEY);
}

void SeasonalPackManager::StartOffer(const ThemePack& offer) {
    CurrentThemePackData = offer;
    SaveOffer();
    Store().DeleteKey("ThemeAdsWatched"); // videos seen for the last one
    onThemeChange();
}

void SeasonalPackManager::SaveOffer() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_CURRENT_THEME_PACK_KEY, CurrentThemePackData);
}

// --- The Christmas pack

TimeSpan SeasonalPackManager::GetChristmasSaleTimeRemaining() const {
    return ChristmasTime->end - ZibUnbiasedTime::UtcNow();
}

std::string SeasonalPackManager::GetSaleTimeRemaining(PackType pack) const {
    return pack == CHRISTMAS && IsChristmasLive()
               ? ZibExtensions::ToZibString(GetChristmasSaleTimeRemaining())
               : "";
}

} // namespace orbrush
