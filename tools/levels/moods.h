#pragma once

#include "tools/levels/logbook.h"
#include "tools/levels/worlds.h"

#include <vector>

namespace orbrush::levels {

/// The levels that should show something else, as their world shows its mood too seldom.
std::map<int, std::string> FindOutOfMood(const Logbook& logbook, const std::vector<World>& worlds,
                                         const IdeasByLevel& byHand);

/// One line a world: how many of its levels show its mood, and which ones.
void TellMoods(const Logbook& logbook, const std::vector<World>& worlds, int from, int to);

} // namespace orbrush::levels
