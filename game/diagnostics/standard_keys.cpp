#include "game/diagnostics/standard_keys.h"

#include "game/core/crashlytics.h"
#include "game/core/extensions.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/version.h"
#include "game/diagnostics/google_analytics.h"
#include "game/services/config/config_downloader.h"
#include "game/services/local_analytics.h"
#include "game/services/location_reader.h"

#include <cstdio>

namespace orbrush {
namespace {

std::string Flag(bool value) {
    return value ? "True" : "False";
}

std::string Money(double amount) {
    char text[32];
    std::snprintf(text, sizeof text, "%.15g", amount);
    return text;
}

} // namespace

void JoinStandardKeys() {
    using Level = ZibGoogleAnalytics;
    ZibFirebaseCrashlytics::DefaultCustomKeys() = {
        {"SceneName", [] { return App().world.ActiveScene().name; }},
        {"CurrentLevel", [] { return ZibExtensions::ToLevelString(Level::GetCurrentOrMaxLevel()); }},
        {"MaxLevel", [] { return ZibExtensions::ToLevelString(Level::GetMaxLevel()); }},
        {"IsTester", [] { return Flag(ConfigDownloader::IsTester()); }},
        {"Country",
         [] { return ZibLocationReader::HasInstance() ? ZibLocationReader::Instance()->CountryName() : ""; }},
        {"IsNetworkTimeUpdated", [] { return Flag(ZibUnbiasedTime::IsNetworkTimeUpdated()); }},
        {"BuildVersion", [] { return std::string(APP_VERSION) + "-" + std::to_string(BUILD_NUMBER); }},
        {"Platform", [] { return "A"; }},
        {"IapRevenue", [] { return Money(LocalAnalytics::Instance()->LocalData.IapRevenue); }},
    };
}

} // namespace orbrush
