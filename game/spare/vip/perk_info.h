#pragma once

#include "game/vip/subscription_perk_list.h"

namespace orbrush {

/// A line on each perk of the VIP subscription, for an offer that has room to explain them.
struct PerkInfo {
    /// Those below the first three, in the order of the last GetItems().
    static std::vector<SubscriptionUIRewardData> GetBottomUIItems(const SubscritionUIData& perks);
    static rowIds GetInfoID(const SubscritionUIData& perks, int index);
    /// Of all perks that any plan has had, by the numbers "1" to "10". Empty for others.
    static std::string GetRewardInfoString(const std::string& number);
};

} // namespace orbrush
