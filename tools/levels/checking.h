#pragma once

#include "tools/levels/logbook.h"
#include "tools/levels/options.h"

#include "game/progress/level_files.h"

namespace orbrush::levels {

/// What is wrong with each level, in plain words; levels without a fault aren't in it.
using LevelFaults = std::map<int, std::vector<std::string>>;
/// The one fault that other shots mend.
constexpr char HARDER_THAN_END[] = "it is harder than the end of its world: measure it anew";

/// Whether a level may keep its idea, as it only has to hang from another roof or carry something else.
bool NeedsOtherFigures(const std::vector<std::string>& faults);

/// Reads every grid and compares it with the limits, with its neighbours, and with all others.
LevelFaults FindFaults(const Options& options, const LevelFiles& files, const Logbook& logbook,
                       const PointRules& rules);

/// Those that would be wrong anywhere, whatever stands beside them.
std::set<int> FindUnsound(const Options& options, const LevelFiles& files, const Logbook& logbook,
                          const PointRules& rules);

/// Prints what is not as it should be, and how often the players win. False with mistakes.
bool CheckLevels(const Options& options);

} // namespace orbrush::levels
