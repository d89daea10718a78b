#pragma once

#include "tools/levels/logbook.h"

namespace orbrush::levels {

/// A table of how often the three players win, by how hard the levels are meant to be.
void TellWinRates(const Logbook& logbook, int from, int to);

} // namespace orbrush::levels
