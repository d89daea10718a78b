#pragma once

#include "tools/levels/pieces.h"

namespace orbrush::levels {

// For pieces that players met a few levels ago. The first meetings are drawn by hand.

/// Heaps of mixed colours with a bomb at the tip of each, near enough to light each other.
Sketch DrawTwoTips(const Brief& brief);
/// A full board with a big bomb in its middle, two layers deep.
Sketch DrawDeepBomb(const Brief& brief);

} // namespace orbrush::levels
