#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

namespace orbrush {

/// A chase, as it is saved.
struct CatchTheThiefEventModel {
    DateTime StartTime, EndTime;
    bool IsIntroShown = false; // the thief has hopped to the level where it waits
    bool IsRewardGiven = false;
    int StartingLevel = 1, TargetLevel = 1;
    int NextEventStartingLevel = 0; // is written for older versions of the game
    int TimeSpentInSec = 0;         // in levels
    bool IsReset = false;           // like NextEventStartingLevel
    bool IsNotiScheduled = false, IsHalfWayNotiScheduled = false;
    bool IsCaught = false; // in time, whenever the player comes to see it

    static CatchTheThiefEventModel Begin(double minutes, int startingLevel, int targetLevel);
    bool IsHalfEventFinish() const;
    void SetTimerOnEventStart(double minutes);
    static void Describe(Members& members);
};

} // namespace orbrush
