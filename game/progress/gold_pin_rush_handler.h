#pragma once

#include <vector>

namespace orbrush {

enum class BoostType;

/// New levels that are won in a row at the first try: the longer the streak, the better the pins that they
/// earn, and the more powers the next one begins with.
class GoldPinRushHandler {
public:
    static constexpr const char* GOLD_RUSH_DATA_KEY = "GOLD_RUSH_DATA";
    static constexpr int GOLD_RUSH_MAX_STREAK = 2;

    /// -1 no streak, 0 bronze, 1 silver, 2 gold: with which a new player begins.
    static int GetCurrentLevel();
    static void GoldRushLevelUP();
    static void ResetGoldPinRush();
    static std::vector<BoostType> GetBoostForCurrentLevel();
};

} // namespace orbrush
