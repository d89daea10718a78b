#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/season_pass/pass_season.h"

#include <string>
#include <vector>

namespace orbrush {

/// What each tier gives, the same every month: resources/settings/season_pass.json. The paid reward of tier 0
/// comes with the purchase.
class PassRewards {
public:
    static const std::vector<GiftReward>& FreeRewards(int tier) { return Of(tier, false); }
    static const std::vector<GiftReward>& PaidRewards(int tier) { return Of(tier, true); }
    static const std::vector<GiftReward>& Of(int tier, bool isPaid);
    /// By which the service knows what one of the player's devices has had.
    static std::string NameOf(PassSeason season, int tier, bool isPaid);
};

} // namespace orbrush
