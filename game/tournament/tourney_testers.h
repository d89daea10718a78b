#pragma once

namespace orbrush {

class ZibasTournamentManager;

/// What testers can do with the tournament.
void JoinTourneyTesters(ZibasTournamentManager& tournament);

} // namespace orbrush
