#pragma once

#include "tools/levels/pieces.h"

namespace orbrush::levels {

// For pieces without a help card: the board must explain them.

/// A flat roof in free air with birds above it: the first straight shot comes back, both sides are open.
Sketch DrawBareRoof(const Brief& brief, int width);
/// Heaps of single colours with a bomb at the tip of each, near enough to light each other.
Sketch DrawTips(const Brief& brief, int heaps);
/// Bare pillars with what they carry on top. Only the first has the column thunder at its foot.
Sketch DrawPillars(const Brief& brief, int pillars);
/// A full board with a big bomb in its middle, so many layers deep.
Sketch DrawDeepBomb(const Brief& brief, int layers);

} // namespace orbrush::levels
