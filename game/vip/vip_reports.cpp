#include "game/vip/vip_reports.h"

#include "game/services/reports/analytics.h"

namespace orbrush {

const RemoteNumber SUBSCRIPTION_VERSION("subscription_version", 1);

void SendSubscriptionPopupEvent(const std::string& result, int version, const std::string& category) {
    ZibFirebaseAnalytics::Log(
        "Vip_Subscription",
        {{"Result", result}, {"UI.Name", "V" + std::to_string(version)}, {"Category", category}});
}

void SendSubscriptionRewardEvent(const std::string& result, int version) {
    ZibFirebaseAnalytics::Log("Vip_Reward", {{"Result", result}, {"UI.Name", "V" + std::to_string(version)}});
}

void SendSubscriptionEvent(const std::string& buttonAction) {
    ZibFirebaseAnalytics::Log("Subscription", {{"Result", buttonAction}});
}

} // namespace orbrush
