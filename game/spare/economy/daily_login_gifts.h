#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

/// Three generous weeks of gifts for who plays each day. The card on the gift page has weeks of its own
/// ("DailyLoginRewards" of resources/settings/AppConfig.json).
struct DailyLoginGifts {
    std::vector<GiftReward> Gifts; // of one day
    void AddGift(const GiftReward& gift) { Gifts.push_back(gift); }

    /// Seven days. In place of a booster that the player can't use yet there are colourful bubbles.
    static std::vector<DailyLoginGifts> GetDailyLoginGifts(int setIndex);
};

} // namespace orbrush
