#pragma once

#include "tools/levels/logbook.h"
#include "tools/levels/worlds.h"

namespace orbrush::levels {

/// What a finished level could do better, in plain words. These aren't faults: boards that grant all are
/// rare, and `improve` looks for them whenever the machine has time.
std::vector<std::string> WishesFor(int level, const MapData& mapData, const LogEntry& entry,
                                   const World& world, const PointRules& rules);

} // namespace orbrush::levels
