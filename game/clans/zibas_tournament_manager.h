#pragma once

namespace orbrush {

/// Players compare the stars of a week. There are no tournaments yet.
class ZibasTournamentManager {
public:
    static bool CanShowTourneyUI() { return false; }
};

} // namespace orbrush
