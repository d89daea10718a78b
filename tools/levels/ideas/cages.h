#pragma once

#include "tools/levels/ideas/draw.h"

namespace orbrush::levels {

/// Chains all around some cells, a colour a side; at first one side is open.
void BuildCage(Drawing& d, const Spots& inside, int color);
void BuildCage(Drawing& d, Spot bird, int color);

// The boards on which players learn what a chain is (cage_lessons.cpp).
Sketch DrawGate(const Brief& brief);
Sketch DrawAviary(const Brief& brief);

} // namespace orbrush::levels
