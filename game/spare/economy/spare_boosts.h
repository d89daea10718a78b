#pragma once

#include "engine/object/notice.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/gift_reward.h"

namespace orbrush {

enum class Animals;
enum class RescueBirdTheme;

/// More of BoostManager, BoostDialogUI, Extensions and GiftManager.
struct SpareBoosts {
    static bool HasInGameBoosts();
    static bool HavePreLevelBoosts();
    static bool HaveBonusWorldBoosts();
    static bool IsAnyPreLevelBoostActivated();
    static constexpr Notice<BoostType> CrownRushPowerupAwarded;

    // --- In a level
    /// More shots at once, as the booster brings them.
    static void RewardPreLevelPlusBalls();
    // Give one, which goes into the cannon at once.
    static void AwardMagicBubble();
    static void AwardBomb();
    /// Gives some, and uses one at once. Without `saveBoost` it is one for the next level only.
    static void AwardFreeBoost(BoostType boost, int count, ReasonLabel reason, bool saveBoost);

    static GiftReward GetBonusWorldReward(int quantity, ReasonLabel reasonLabel);

    static bool IsFlyBird(RescueBirdTheme theme);
    static bool IsFlyBird(Animals theme);
    static bool IsWalkAnimal(Animals) { return false; }
};

} // namespace orbrush
