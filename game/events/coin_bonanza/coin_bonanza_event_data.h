#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <map>

namespace orbrush {

/// The event that runs, or ran last.
struct CoinBonanzaEventData {
    bool IsFestiveEvent = false;
    DateTime StartTime, EndTime;
    std::map<int, int> LevelCoinsMap; // what was paid, by the level that was open then
    int TimeSpentInSec = 0;           // in levels
    int StartLevel = 1;

    static CoinBonanzaEventData Begin(double minutes, bool isFestive);
    int TotalCollectedCoins() const;
    static void Describe(Members& members);
};

} // namespace orbrush
