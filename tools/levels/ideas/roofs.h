#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

constexpr int ROOF = 6; // rows, as a rule

/// Hangs a board from one of the figures of its world's mood. Of the bar from which it hung only what it
/// needs is left.
Sketch UnderRoof(const Brief& brief, Sketch sketch);

/// Hangs a small figure of the mood into the air of a board, once or twice, or leaves the board without.
void HangPendants(Sketch& sketch, const Brief& brief);

} // namespace orbrush::levels
