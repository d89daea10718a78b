#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <optional>
#include <vector>

namespace orbrush {

struct DiceRollStall;

/// What a throw has brought. All of it is the player's before the die begins to turn: the pawn stands where
/// the throw leads, and its gift is pending. What is seen afterwards only shows it, so no kill costs
/// anything.
struct DiceThrow {
    static constexpr const char *PLAYER_POSITION = "DiceRollEventPlayerPos",
                                *ROLL_COUNT = "DiceRollEventDiceRollCount",
                                *REWARDS_COLLECTED = "DiceRollBoardRewardsCollected",
                                *FREE_THROW = "DiceRollEventFreeThrow", // earned by a video
                                    *REPLACED_BOOSTER = "BoostSave";

    int value = 0;             // 1 to 6
    std::vector<int> landings; // one after the other; on the last one the pawn stays
    std::optional<GiftReward> gift;
    int shots = 0; // in the next level

    /// A video was watched for the next one.
    static bool IsFree();
    static void GiveFreeThrow();
    /// Whether there is anything to throw with.
    static bool CanPay();
    /// With a free throw, or else with a ticket.
    static DiceThrow Pay();
    /// A tester's, who pays nothing.
    static DiceThrow Force(int value);

    static int PlayerPosition();
    /// What a stall has for this player: a booster that is locked is replaced by another.
    static const DiceRollStall& StallAt(int place);

private:
    static DiceThrow Settle(int value);
    void TakeReward();
};

} // namespace orbrush
