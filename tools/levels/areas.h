#pragma once

#include "tools/levels/dressing.h"

namespace orbrush::levels {

/// Cells that get one colour.
struct Area {
    std::vector<Spot> cells;
    int part = 0; // of the board: a body, the ceiling ...
    int step = 0; // areas of a part whose steps differ by one differ in colour
};

/// Cuts the free cells of a sketch into areas. Each part of the board is striped, ringed or tiled by itself,
/// in line with its own form, so that it reads as one thing.
std::vector<Area> CutIntoAreas(const Canvas& canvas, const Look& look, bool isLayered, Random& random);

} // namespace orbrush::levels
