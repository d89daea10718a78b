#pragma once

#include "tools/levels/logbook.h"
#include "tools/levels/options.h"

#include "game/progress/level_files.h"

namespace orbrush::levels {

/// The logbook tells of games that were played when a level was made. This plays a few levels again, spread
/// over those that are wanted, and tells whose shots or stars can't be right any more: then the rules or the
/// players have changed, and all levels should be measured anew. By level, in plain words.
std::map<int, std::string> FindOutdated(const Options& options, const LevelFiles& files,
                                        const Logbook& logbook, const PointRules& rules);

/// A level's shots and stars as they stand, and as they would come out now.
struct Remeasured {
    LevelConfigData then, now;
};
/// Luck makes a difference, too, but a small one, and not to the same side in many levels.
std::map<int, std::string> FindOutdated(const std::vector<Remeasured>& levels);

} // namespace orbrush::levels
