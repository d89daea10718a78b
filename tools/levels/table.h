#pragma once

#include "game/progress/level_files.h"
#include "tools/levels/logbook.h"

namespace orbrush::levels {

/// Goes up with the first change to the levels after players got them: reports tell the tables apart by it,
/// and a table that was downloaded counts only with a higher one.
constexpr int TABLE_VERSION = 11;

/// The table of the levels that the logbook tells of, by its path. The star targets of the one that players
/// have, the last with a lower version, join the lowest ones before it goes: they may send its scores from
/// another device.
std::map<std::string, std::string> TableFiles(const LevelFiles& files, const Logbook& logbook);

} // namespace orbrush::levels
