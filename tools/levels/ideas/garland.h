#pragma once

#include "tools/levels/ideas/draw.h"

namespace orbrush::levels {

/// A cord from piece to piece, in colours so mixed that hands need long. It hangs on two posts in free air
/// and carries bags. Gives the cells of the cord; the pieces are still to be put there.
Spots HangGarland(Drawing& d, const Spots& pieces, int ceiling);

} // namespace orbrush::levels
