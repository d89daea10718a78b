#pragma once

#include "tools/levels/curve.h"
#include "tools/levels/figures.h"

namespace orbrush::levels {

/// What only shows when somebody plays a level with its shots, in plain words. The games are always the same,
/// so that what was good when it was drawn stays good.
std::vector<std::string> PlayedFaults(int level, const MapData& mapData, Effort effort, bool mayNeedBounces,
                                      int balls, const Figures& figures, const PointRules& rules);

} // namespace orbrush::levels
