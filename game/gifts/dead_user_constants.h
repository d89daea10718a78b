#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

/// What a player gets who comes back after days away.
struct DeadUserConstants {
    static constexpr int LevelOneInactiveDays = 5, LevelTwoInactiveDays = 10, LevelThreeInactiveDays = 30;
    static constexpr int MAX_DEAD_USER_GIFTS = 3; // on one device

    static std::vector<GiftReward> GetDeadUserGifts(int inactiveDays);
};

} // namespace orbrush
