#include "game/services/config/config_downloader.h"

#include "engine/base/log.h"
#include "game/core/net/addresses.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_right.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/config/user_device_manager.h"

namespace orbrush {

ConfigDownloader::Config::Config()
    : DateCreated(App().DeviceTime().ToLocal()), PromoAppDir(Addresses::Get().dataServer + "/promo/") {}

ConfigDownloader::Config::Setting::Setting() : GoogleDevUrl(Addresses::Get().otherGames) {}

void ConfigDownloader::Config::Describe(Members& m) {
    m.Add("DateCreated", &Config::DateCreated);
    m.Add("setting", &Config::setting);
    m.Add("PromoAppDir", &Config::PromoAppDir);
    m.Add("LevelMapFix", &Config::LevelMapFix);
    m.Add("toPromote", &Config::toPromote);
    m.Add("toAward", &Config::toAward);
    m.Add("zibasGoals", &Config::zibasGoals);
    m.Add("IsTester", &Config::IsTester);
    m.Add("IsAppsflyerTrackingEnabled", &Config::IsAppsflyerTrackingEnabled);
    m.Add("allowRewardedOff", &Config::allowRewardedOff);
    m.Add("IsAppleForcingATT", &Config::IsAppleForcingATT);
    m.Add("adPrecisionMap", &Config::adPrecisionMap);
}

void ConfigDownloader::Config::Setting::Describe(Members& m) {
    m.Add("MinGap", &Setting::MinGap);
    m.Computed("MinGapAdLocation", &Setting::GetMinGapAdLocation);
    m.Add("Adjust", &Setting::Adjust);
    m.Add("NewLevelsTime", &Setting::NewLevelsTime);
    m.Add("GoogleDevUrl", &Setting::GoogleDevUrl);
    m.Add("AdLevelQuest", &Setting::AdLevelQuest);
    m.Add("AdLevelSpinWheel", &Setting::AdLevelSpinWheel);
    m.Add("AdLevelLocalGift", &Setting::AdLevelLocalGift);
    m.Add("AdLevelMap", &Setting::AdLevelMap);
    m.Add("AdLevelMenu", &Setting::AdLevelMenu);
    m.Add("AdLevelUnderground", &Setting::AdLevelUnderground);
    m.Add("ENABLE_BABY_RESCUE", &Setting::ENABLE_BABY_RESCUE);
    m.Add("ENABLE_ICERUSH", &Setting::ENABLE_ICERUSH);
    m.Add("ENABLE_KEY_RUSH", &Setting::ENABLE_KEY_RUSH);
    m.Add("ENABLE_LIVE_OPS", &Setting::ENABLE_LIVE_OPS);
    m.Add("ENABLE_BONUS_WORLD", &Setting::ENABLE_BONUS_WORLD);
    m.Add("ENABLE_PAYWALL", &Setting::ENABLE_PAYWALL);
    m.Add("ENABLE_BIRD_TREAT", &Setting::ENABLE_BIRD_TREAT);
    m.Add("ENABLE_PLAYER_HELPER", &Setting::ENABLE_PLAYER_HELPER);
    m.Add("ENABLE_SEASONS", &Setting::ENABLE_SEASONS);
    m.Add("ENABLE_SWEET_RUSH", &Setting::ENABLE_SWEET_RUSH);
    m.Add("ENABLE_TOURNEY", &Setting::ENABLE_TOURNEY);
    m.Add("ENABLE_IPGEO", &Setting::ENABLE_IPGEO);
}

int ConfigDownloader::Config::GetAdPrecisionVal(const std::string& country) const {
    const auto found = adPrecisionMap.find(country);
    return found == adPrecisionMap.end() ? 1 : found->second;
}

void ConfigDownloader::Init() {
    TesterRight::Source() = IsTester;
}

const ConfigDownloader::Config& ConfigDownloader::config() {
    if (ZibasAPIUserDeviceManager::HasInstance())
        if (const auto& synced = ZibasAPIUserDeviceManager::Instance()->lastFetchConfig)
            return *synced;
    if (!defaultConfig) // the sync begins later than the first who ask
        defaultConfig = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<Config>>(
            ZibasAPIUserDeviceManager::PP_KEY_LAST_GAME);
    if (!defaultConfig) {
        defaultConfig = Config();
        // This asks for a tester's date, and thus comes here.
        defaultConfig->DateCreated = ZibUnbiasedTime::UtcNow();
    }
    return *defaultConfig;
}

bool ConfigDownloader::IsTester() {
    return HasInstance() && Instance()->config().IsTester;
}

void ConfigDownloader::ConfigDownloaded(const std::optional<Config>& newConfig) {
    if (!newConfig)
        return;
    if (newConfig->IsTester)
        LogWarning("I am a tester");
    ConfigUpdated();
}

} // namespace orbrush
