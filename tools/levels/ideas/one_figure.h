#pragma once

#include "tools/levels/ideas/draw.h"

#include <algorithm>

namespace orbrush::levels {

constexpr int LARGEST_FIGURE = 17; // rows

/// One figure that grows with the rows, as far as it stays one.
inline Sketch OneFigure(Brief brief, Sketch (*draw)(const Brief& brief)) {
    brief.rows = std::min(brief.rows, brief.random.Range(LARGEST_FIGURE - 3, LARGEST_FIGURE + 1));
    return draw(brief);
}

/// The same for every other high board; the rest shows two different ones.
inline Sketch LargeOrTwo(const Brief& brief, Sketch (*draw)(const Brief& brief)) {
    return brief.random.Range(0, 2) ? OneFigure(brief, draw) : Storeys(brief, LARGEST_FIGURE, draw);
}

} // namespace orbrush::levels
