#pragma once

#include "game/board/bubble_board.h"

namespace orbrush {

/// Visits the bubbles around a cell: left, upper left, upper right, right, lower left, lower right.
template <typename Use> void BubbleBoard::ForEachNeighbour(Cell cell, Use use) const {
    int left = IsFullRow(cell.y) ? cell.x - 1 : cell.x;
    const Cell around[] = {{cell.x - 1, cell.y}, {left, cell.y + 1}, {left + 1, cell.y + 1},
                           {cell.x + 1, cell.y}, {left, cell.y - 1}, {left + 1, cell.y - 1}};
    for (Cell c : around)
        if (BubbleRef bubble = GetBubbleAtGrid(c.x, c.y); bubble != NO_BUBBLE)
            use(bubble);
}

} // namespace orbrush
