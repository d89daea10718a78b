#pragma once

#include "tools/levels/options.h"

namespace orbrush::levels {

/// Prints how long the rules take to load levels, to play turns, and for their slowest frame.
void TellSpeed(const Options& options);

} // namespace orbrush::levels
