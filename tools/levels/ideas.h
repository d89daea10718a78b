#pragma once

#include "tools/levels/canvas.h"
#include "tools/levels/curve.h"

namespace orbrush::levels {

/// Puts birds where the drawing has its treasure, then high up: both sides alike.
void PlaceBirds(Canvas& canvas, int count, Random& random);

/// Works an idea into a drawing, with `strength` from 1 (a first taste) to 3.
void ApplyIdea(Canvas& canvas, Idea idea, int strength, int colors, Random& random);

} // namespace orbrush::levels
