#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

namespace orbrush {

/// The window that is open, or was last: four hours in which videos fill a pot.
struct FreeCoinModel {
    static constexpr int MAX_ADS_COUNT = 5, COINS_PER_AD = 4, MAX_COINS = 20;

    int videoAdCounter = 0, coins = 0;
    bool IsEventStarted = false, IsEventEnd = false;
    DateTime StartTime, EndTime;
    DateTime WaitTimeForNextAppearance; // the next one opens no earlier
    DateTime lastVideoSeenTime, nextAdTime;
    int StartLevel = 1;

    static FreeCoinModel Begin();
    bool IsLive() const;
    bool IsRewardReady() const { return coins >= MAX_COINS; }
    void CountVideo();
    void End();
    /// After a clock that was wrong. Tells whether anything was.
    bool Mend();
    static void Describe(Members& members);
};

} // namespace orbrush
