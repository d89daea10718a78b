#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/economy/gifts/gift_reward.h"

#include <map>
#include <vector>

namespace orbrush {

/// What the pins build. Saves hold the numbers.
enum class BuildOClockThemeType { Building, Map };

/// A day of building, as it is saved.
struct BuildOClockEvent {
    static constexpr int PINS_A_CHEST = 5, CHESTS = 5;

    DateTime StartTime, EndTime;
    bool IsIntroShown = false, IsEventEndNotified = false;
    int TotalGoldPinsCollected = 0;
    int TargetGoldPins = PINS_A_CHEST * CHESTS;
    std::map<int, bool> RewardTaken; // by chest, from 1 on
    BuildOClockThemeType Theme = BuildOClockThemeType::Building;

    static BuildOClockEvent Begin(double minutes, BuildOClockThemeType theme);
    int Chest() const; // that the pins have reached last, or 0
    /// Also those below it: what a higher one has overtaken isn't paid any more.
    void Take(int chest);
    int TakenChests() const;
    float Progress() const; // 0 to 1

    static std::vector<GiftReward> RewardsOf(int chest);
    static void Describe(Members& members);
};

} // namespace orbrush
