#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

// Levels that bring a piece for which there is no help card: the board must explain it.
constexpr int FIRST_BUMPER = 261, FIRST_BOMB = 321, FIRST_COLUMN_THUNDER = 381, FIRST_BIG_BOMB = 441;

/// A flat roof in free air with birds above it: the first straight shot comes back, both sides are open.
Sketch DrawBareRoof(const Brief& brief, int width);
/// Heaps of single colours with a bomb at the tip of each, near enough to light each other.
Sketch DrawTips(const Brief& brief, int heaps);
/// Bare pillars with what they carry on top. Only the first has the column thunder at its foot.
Sketch DrawPillars(const Brief& brief, int pillars);
/// A full board with a big bomb in its middle, so many layers deep.
Sketch DrawDeepBomb(const Brief& brief, int layers);

} // namespace orbrush::levels
