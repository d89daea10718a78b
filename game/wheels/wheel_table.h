#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

/// Daily: a free spin a day, more for coins. The other two belong to the premium wheel: its spin costs money,
/// or three videos.
enum class WheelKind { Daily, Paid, Video };
EnumNames NamesOf(WheelKind);

/// What a wheel holds when it is shown. Weights and gifts stand in resources/settings/SpinWheels.json.
struct WheelTable {
    std::vector<GiftReward> RewardList;        // one a segment
    std::vector<GiftReward> jackPotRewardList; // all of it is the player's whose spin ends on JACKPOT

    static WheelTable Of(WheelKind kind);
    /// By their weights. On the daily wheel, boosters that the player can't use yet never win, and those that
    /// run short win more often.
    static int DrawSegment(WheelKind kind);
    static int JackpotSegment(WheelKind kind);
    /// Coins of a segment of the daily wheel, drawn anew each time.
    static int DailyCoins();

    std::vector<GiftReward> PrizeOf(int segment) const;
};

} // namespace orbrush
