#pragma once

#include "game/map/map_step.h"

#include <span>
#include <vector>

namespace orbrush {

/// Whose turn it is to greet on the map, where one greeting is enough for a visit. That is the order of
/// map_step.h, but nobody waits for ever because others before him have something to show each day: who
/// wasn't even asked on three visits goes first on the next, and before all others who has waited longest.
class GreetingTurns {
public:
    static std::vector<MapStep> Next();
    /// Remembers it at once: many a player closes the game at the first greeting.
    static void Finish(std::span<const MapStep> asked, std::span<const MapStep> passedOver);
};

} // namespace orbrush
