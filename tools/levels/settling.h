#pragma once

#include "tools/levels/options.h"

#include <map>

namespace orbrush::levels {

/// Lets levels move into worlds whose mood they show. They change places with others of their effort from the
/// same part of the journey; whatever must stand where it stands stays. Gives the level that each of them
/// gets; `write` also puts them there.
std::map<int, int> SettleLevels(const Options& options, bool write);

} // namespace orbrush::levels
