#pragma once

#include "game/economy/gift_reward.h"

#include <vector>

namespace orbrush {

/// Three generous weeks of daily gifts. The card on the gift page has weeks of its own ("DailyLoginRewards"
/// of resources/settings/AppConfig.json).
struct BuiltInLoginGifts {
    using DailyLoginGifts = std::vector<GiftReward>;
    /// Seven days; any other index is the first week.
    static std::vector<DailyLoginGifts> GetDailyLoginGifts(int setIndex);
};

} // namespace orbrush
