#pragma once

#include "engine/base/date_time.h"
#include "game/core/testers/tester_switch.h"

#include <string>

namespace orbrush {

/// What testers can switch of more than one feature; each declares its own (see TesterSwitch). Off, or as
/// players have it, unless a tester changed it in the console (game/tools).
class EnhancedDebugTool {
public:
    // --- Kept. Time travel needs the first two: the game believes the device's clock, and that is the
    // tester's.
    static constexpr TesterSwitch IS_DEVICE_TIME{"LTUT_TestKey"};
    static constexpr TesterSwitch changeSystemDate{"TimeChangedTestKey"};
    static bool IsTravelling() { return IS_DEVICE_TIME() && changeSystemDate(); }
    /// The player has played for a month and never paid.
    static constexpr TesterSwitch IsOldUnpaidUser{"OldUserTestKEY"};
    static constexpr TesterSwitch TestMapCentreEvent{"TEST_MAP_CENTRE_EVENTS"};

    // --- The tester's date, by the clock on the wall
    static DateTime dateAndTime();
    static void SetDateAndTime(DateTime date);
    /// What the trusted clock reads in time travel. It also notes that days were changed.
    static DateTime SetDate();
    static void EventDataChanges(bool changed);
    /// The jumps that the tester made since the last call, in seconds.
    static int64_t localTimeEvent();

    // --- As long as the game runs
    struct Switches {
        int ContinueIAP = 3;
        std::string subscriptionVersion = "V1"; // to "V3"
        int days = 0;                           // since the game was installed
        bool testIsTimeScalingEnable = false;   // scenes that are hurried along run at the tester's speed
        float SpeedMultiplier = 1;
        bool TestAnalytics = false;
        bool TEST_DAY_DIFFERENCE = false; // any number of days has passed since any date

        bool isTesterChangingMetaTime = false, isTesterChangingUniqueDays = false;
        int64_t pendingJump = 0; // seconds
    };
    static Switches& Now();
};

} // namespace orbrush
