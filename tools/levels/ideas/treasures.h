#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// Hangs the leading idea at the end of a world from a great figure of its mood, which hangs on a strand with
/// air beside it. Whoever gets there lets half the board fall.
Sketch UnderTreasure(const Brief& brief, Sketch sketch);

} // namespace orbrush::levels
