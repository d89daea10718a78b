#pragma once

#include "engine/reflect/describe.h"
#include "game/economy/gifts/gift_reward.h"

#include <array>
#include <vector>

namespace orbrush {

/// What a turned card shows: boosters, or the skull.
struct FlipItFace {
    std::vector<GiftReward> rewards;
    bool IsSkull() const { return rewards.empty(); }
};

/// One way up the ladder, card by card. What was collected stays the player's who leaves in time; it is in
/// the store after each card.
struct FlipItRun {
    static constexpr int MAX_TIER = 25;
    static constexpr std::array TYPES = {GiftType::COLORFUL, GiftType::BOMB, GiftType::THUNDER,
                                         GiftType::FIREBALL};

    int CurrentTier = 1;  // that is played next; past the last one when all are won
    int ContinueTier = 1; // on which the run began or went on: its card always wins
    int ContinueCount = 0;
    float CurrentWinningPercentChance = 70;
    std::vector<int> CollectedRewards = std::vector<int>(TYPES.size()); // how many of each type
    bool IsLost = false; // the skull: unless it goes on, all is gone

    /// Turns a card, by chance.
    FlipItFace Turn();
    /// What a card of this tier can hold.
    std::vector<GiftReward> GetRandomReward() const;
    void Continue();
    std::vector<GiftReward> Collected() const;
    bool IsWon() const { return CurrentTier > MAX_TIER; }
    static void Describe(Members& members);

private:
    bool WinningPossiblity();
    int GetRewardQuantity() const { return CurrentTier > 20 ? 3 : CurrentTier > 10 ? 2 : 1; }
};

} // namespace orbrush
