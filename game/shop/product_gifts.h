#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

struct ProductContents;

/// Gives the coins and boosters of all products that hold some.
struct ProductGifts {
    static void Join();
    /// Only those that there are.
    static std::vector<GiftReward> Boosters(const ProductContents& contents, ReasonLabel reason);
};

} // namespace orbrush
