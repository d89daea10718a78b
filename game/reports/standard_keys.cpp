#include "game/reports/standard_keys.h"

#include "game/core/crashlytics.h"
#include "game/core/extensions.h"
#include "game/core/string_lib.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/version.h"
#include "game/services/location_reader.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"

#include <cstdio>

namespace orbrush {
namespace {

std::string Counted(int64_t sessions) {
    char text[32];
    std::snprintf(text, sizeof text, "%05lld", static_cast<long long>(sessions));
    return text;
}

std::string Money(double amount) {
    char text[32];
    std::snprintf(text, sizeof text, "%.15g", amount);
    return text;
}

/// Empty without an account.
std::string AccountId() {
    const auto& identities = ReportFacts::All().identities;
    const auto account = identities.find(Constants::Firebase::UserProperties::FIRE_AUTH_ID);
    return account == identities.end() ? "" : account->second();
}

} // namespace

void JoinStandardKeys() {
    using Reports = ZibFirebaseAnalytics;
    ZibFirebaseCrashlytics::DefaultCustomKeys() = {
        {"SceneName", [] { return App().world.ActiveScene().name; }},
        {"CurrentLevel", [] { return ZibExtensions::ToLevelString(Reports::GetLevel()); }},
        {"MaxLevel", [] { return ZibExtensions::ToLevelString(Reports::GetMaxLevel()); }},
        {"LiveOpsEvent", Reports::LiveEvents},
        {"SessionCount", [] { return Counted(LocalAnalytics::GetAppSessionCount()); }},
        {"AdCount", [] { return ZibExtensions::ToLevelString(GoalManager::AdCount()); }},
        {"IsTester", [] { return TrueOrFalse(ZibFireAnalyticsManager::IsTester()); }},
        {"Country",
         [] { return ZibLocationReader::HasInstance() ? ZibLocationReader::Instance()->CountryName() : ""; }},
        {"UserId", AccountId},
        {"IsNetworkTimeUpdated", [] { return TrueOrFalse(ZibUnbiasedTime::IsNetworkTimeUpdated()); }},
        {"BuildVersion", [] { return std::string(APP_VERSION) + "-" + std::to_string(BUILD_NUMBER); }},
        {"Platform", [] { return "A"; }},
        {"IapRevenue", [] { return Money(LocalAnalytics::Instance()->LocalData.IapRevenue); }},
        {"AdRevenue", [] { return Money(LocalAnalytics::Instance()->LocalData.AdRevenue); }},
    };
}

} // namespace orbrush
