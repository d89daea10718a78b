#pragma once

#include "game/core/testers/tester_switch.h"

namespace orbrush {

class ZibasTournamentManager;

/// Testers have tournaments of their own, in which a star counts for five.
inline constexpr TesterSwitch USE_TEST_DB{"USE_TEST_DB", TesterSwitch::UNTIL_END};

/// What testers can do with the tournament.
void JoinTourneyTesters(ZibasTournamentManager& tournament);

} // namespace orbrush
