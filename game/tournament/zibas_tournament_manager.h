#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// Players compare the stars of a week. There are no tournaments yet.
class ZibasTournamentManager {
public:
    static bool CanShowTourneyUI() { return false; }
    static TimeSpan GetOnGoingTourneyRemainingTime() { return {}; }
    static int GetOngoingTourneyLeagueRank() { return 0; }
    /// Whether the player has been shown into it.
    static bool GetIsTourneyUnlocked() { return false; }
};

} // namespace orbrush
