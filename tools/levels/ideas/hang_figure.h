#pragma once

#include "tools/levels/ideas/crown.h"

namespace orbrush::levels {

/// Hangs a figure of so many rows. What a board is higher becomes a crown with air in it; if that is little,
/// the figure grows instead. Gives the row where it begins.
inline int HangFigure(Drawing& d, int rows, int birdsInBar = 0) {
    constexpr int LEAST_CROWN = 5, BAR = 2;
    const int above = d.Rows() - rows;
    if (above < LEAST_CROWN) {
        d.Ceiling(BAR, BAR, birdsInBar);
        return BAR;
    }
    HangCrown(d, above);
    return above;
}

} // namespace orbrush::levels
