#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/core/testers/tester_switch.h"

namespace orbrush {

/// A weekend of cards, as it is saved.
struct FlipItEventData {
    static constexpr TesterSwitch TestFlipIt{"TestFlipIt", TesterSwitch::UNTIL_END}; // begins on any day

    DateTime StartTime, EndTime, NextEventTime;
    bool FreeTicketConsumed = false; // a card was turned since the last entry
    int MaxTierReached = 0;
    bool IsEventEnded = false; // and reported
    int StartLevel = 0;
    int ContinuePurchase = 0, EntryPurchase = 0; // how often

    /// On the weekend that today belongs to; on other days it is never live.
    static FlipItEventData Begin(int level);
    static void Describe(Members& members);
};

} // namespace orbrush
