#pragma once

#include "tools/levels/options.h"

#include <map>

namespace orbrush::levels {

/// The boards that somebody drew: "33 cut the rope.txt" is level 33.
struct HandDrawn {
    std::map<int, std::string> ideas, grids;
};
HandDrawn ReadHandDrawn(const std::string& sources);

std::string ReadFile(const std::string& path);

/// Makes the levels that the logbook lacks, or draws those that it has anew, and writes the table.
void MakeLevels(const Options& options, bool isAgain);

/// Reads everything back, prints what is not as it should be, and how often the players win. False with
/// mistakes.
bool CheckLevels(const Options& options);

} // namespace orbrush::levels
