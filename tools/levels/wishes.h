#pragma once

#include "tools/levels/logbook.h"
#include "tools/levels/worlds.h"

namespace orbrush::levels {

/// What a finished level could do better, in plain words. These aren't faults: boards that grant all are
/// rare, and `improve` looks for them whenever the machine has time.
std::vector<std::string> WishesFor(int level, const MapData& mapData, const LogEntry& entry,
                                   const World& world, const PointRules& rules);

/// Whether the end of a world could show its leading idea and doesn't. That counts more than the other
/// wishes.
bool HidesLead(int level, const LogEntry& entry, const World& world);

} // namespace orbrush::levels
