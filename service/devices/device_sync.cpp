#include "service/devices/device_sync.h"

#include "service/devices/device_record.h"
#include "service/devices/game_config.h"
#include "service/progress/user_data.h"

#include <algorithm>

namespace orbrush::service {
namespace {

/// The game counts the tiers of what was bought on a device; among all players it wants five times that.
Reply Purchases(const Call& call) {
    constexpr double FACTOR = 5, HIGHEST = 1e6;
    const Json data = UserData::Stored(call, call.account);
    const Json::json_pointer place("/LocalAnalyticsData/TierValue");
    const Json tier = data.is_object() && data.contains(place) ? data.at(place) : Json();
    return {
        {"TierValue", tier.is_number() ? int64_t(FACTOR * std::clamp(tier.get<double>(), 0.0, HIGHEST)) : 0},
        {"BestTime", 0},
        {"BestDay", 0}};
}

} // namespace

Reply SyncDevice(const Call& call) {
    Json device = DeviceRecord::Merged(call);
    Reply reply = Reply::object();
    if (call.Flag("OpGetDevice"))
        reply["MyDevice"] = device;
    if (call.Flag("OpGetPurchase"))
        reply["MyPurchase"] = Purchases(call);
    const GameConfig config(call);
    device["FireAuthId"] = call.account; // proved, whatever was sent
    if (call.Flag("OpGetGameConfig"))
        reply["GameConfig"] = config.For(call, device);
    if (const Json viewer = config.ViewerData(); !viewer.is_null())
        reply["viewerData"] = viewer;
    return reply;
}

} // namespace orbrush::service
