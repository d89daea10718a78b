#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/core/testers/tester_switch.h"

#include <vector>

namespace orbrush {

/// A weekend's wager, as it is saved.
struct WagerEventData {
    static constexpr TesterSwitch TestWager{"WAGERKEY"}; // begins on any day
    static constexpr int MAXATTEMPTS = 3;

    DateTime StartTime, EndTime, NextEventTime;
    int CurrentLevel = 1; // of the row, from 1 on; past its end when all are won
    int MaxLevel = 0;
    int Attempts = 0; // that were begun and not won
    int Multiplier = 0;
    int EntryCost = 0;
    bool EndPopupShown = false; // settled
    bool IntroShowed = false;
    bool Entered = false;            // paid for this attempt
    bool PiggyCoinAvailable = false; // a lost stake, half of which the piggy bank may have
    int TimeSpentInSec = 0;          // in its levels

    /// On the weekend that today belongs to; on other days it is never live.
    static WagerEventData Begin(int levels, int multiplier, int entryCost);
    bool IsLive() const;
    bool MendDates(); // false when nothing of it can be kept
    bool WasEntered() const { return Entered || Attempts > 0; }
    bool IsRowWon() const { return CurrentLevel > MaxLevel; }
    bool IsLost() const { return !IsRowWon() && (Attempts >= MAXATTEMPTS || !IsLive()); }
    int Prize() const { return Multiplier * EntryCost; }
    static void Describe(Members& members);
};

/// Which levels are played: resources/settings/wager_levels.json.
struct WagerLevelSets {
    std::vector<int> first; // for who plays for the first time
    std::vector<std::vector<int>> three, five;
    static const WagerLevelSets& Instance();
    static void Describe(Members& members);
};

} // namespace orbrush
