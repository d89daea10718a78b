#pragma once

#include "tools/levels/canvas.h"

namespace orbrush::levels {

/// The share of the bubbles that every way up to the ceiling leads over a trunk of blanks: no shot cuts that,
/// so each of them has to be played by itself, and the last ones are a matter of luck.
float ShareBelowTrunks(const Canvas& canvas);

} // namespace orbrush::levels
