#pragma once

#include "tools/levels/options.h"

#include <map>

namespace orbrush::levels {

/// Lets levels change places with others of their batch, so that none comes much earlier or later than it was
/// made for. The dragon's great levels stay, and those that somebody drew. All that is needed is looked at
/// before anything is written. Gives the level that each of them gets; `write` also puts them there.
std::map<int, int> ShuffleLevels(const Options& options, bool write);

} // namespace orbrush::levels
