#pragma once

#include "engine/reflect/describe.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

enum class CrownType { BRONZE, SILVER, GOLD, NONE };
EnumNames NamesOf(CrownType);

/// How long the player has had the game: bronze for a hundred days, silver for two hundred, gold for each
/// full year. Every crown brings its gifts once, on whatever device.
struct Anniversary {
    CrownType crown = CrownType::NONE;
    int years = 0; // full ones; 0 below gold
    int days = 0;  // 100 or 200; 0 for all others

    static Anniversary AfterDays(int days);
    static Anniversary GetCrownType(); // now

    /// Whether its gifts were taken.
    bool CheckRewardTaken() const;
    void SaveData() const;
    std::vector<GiftReward> Gifts() const;
    /// This one and all lower ones whose gifts were never taken, the highest first.
    std::vector<Anniversary> Due() const;
};

} // namespace orbrush
