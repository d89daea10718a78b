#include "game/vip/vip_reports.h"

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

const RemoteNumber SUBSCRIPTION_VERSION("subscription_version", 1);

void SendSubscriptionPopupEvent(const std::string& result, int version, const std::string& category) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log(
        "Vip_Subscription",
        {{RESULT, result}, {UI_NAME, "V" + std::to_string(version)}, {CATEGORY, category}});
}

void SendSubscriptionRewardEvent(const std::string& result, int version) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Vip_Reward", {{RESULT, result}, {UI_NAME, "V" + std::to_string(version)}});
}

void SendSubscriptionEvent(const std::string& buttonAction) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Subscription", {{RESULT, buttonAction}});
}

} // namespace orbrush
