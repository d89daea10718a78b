/*
 * Sets children into cells of one size. Both passes start from the number of columns, which is
 * given, follows from `rows`, or is what fits into the width; the number of rows follows from that
 * and the children. Heights must therefore be measured after the widths have been arranged.
 */
#include "engine/ui/grid_layout.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<GridLayout> GRID_LAYOUT("GridLayout");

void GridLayout::Describe(Members& members) {
    LayoutGroup::Describe(members);
    ORBRUSH_MEMBERS(members, GridLayout, cellSize, spacing, columns, rows, downFirst, spreads, centersRest);
}

int GridLayout::RowsOf(int columnCount) const {
    // Rounds up, as a last row that isn't full still needs its height: 7 children in 3 columns
    // give (7 + 2) / 3 = 3 rows.
    return (int(Children().size()) + columnCount - 1) / std::max(columnCount, 1);
}

int GridLayout::Columns() const {
    if (columns > 0)
        return columns;
    if (rows > 0)
        return std::max(1, (int(Children().size()) + rows - 1) / rows);
    // The last column has no gap behind it, so one is added to the room: a width of 320 without
    // padding, cells of 100 and gaps of 10 give 330 / 110 = 3. The small extra keeps an exact fit
    // from being rounded down.
    const float room = Size(ACROSS) - Padding(ACROSS) + spacing.x + 0.001f;
    return std::max(1, int(room / std::max(cellSize.x + spacing.x, 1.0f)));
}

LayoutSize GridLayout::Cells(int axis, int least, int liked) const {
    const float cell = axis == ACROSS ? cellSize.x : cellSize.y, gap = axis == ACROSS ? spacing.x : spacing.y;
    auto length = [&](int count) {
        return Padding(axis) + (count > 0 ? float(count) * (cell + gap) - gap : 0);
    };
    return {length(least), length(liked), 0};
}

void GridLayout::Measure(int axis) {
    const int count = int(Children().size());
    if (axis == UPWARDS) {
        const int needed = RowsOf(Columns());
        wanted[axis] = Cells(axis, needed, needed);
    } else if (columns > 0 || rows > 0) {
        wanted[axis] = Cells(axis, Columns(), Columns());
    } else {
        // With neither count given it needs one column and likes a square: 10 children ask for 4.
        wanted[axis] = Cells(axis, std::min(count, 1), int(std::ceil(std::sqrt(float(count)))));
    }
}

void GridLayout::Arrange(int axis) {
    const int count = int(Children().size());
    const int across = std::min(Columns(), std::max(count, 1)), down = RowsOf(across);
    const float cell = axis == ACROSS ? cellSize.x : cellSize.y;
    const int cells = axis == ACROSS ? across : down;
    float gap = axis == ACROSS ? spacing.x : spacing.y;
    if (spreads && cells > 0)
        gap = std::max(gap, (Size(axis) - Padding(axis)) / float(cells) - cell);
    const float start = StartOf(axis, float(cells) * (cell + gap) - gap);
    const bool hasRest = centersRest && !downFirst && axis == ACROSS;
    // 7 children in 3 columns leave 2 cells empty, so the last row moves by half of 2 steps, which
    // is one cell and one gap.
    const float restIndent = hasRest ? float(across * down - count) * (cell + gap) / 2 : 0;
    for (int i = 0; i < count; ++i) {
        const int column = downFirst ? i / std::max(down, 1) : i % across;
        const int row = downFirst ? i % std::max(down, 1) : i / across;
        const float indent = row == down - 1 ? restIndent : 0;
        Place(size_t(i), axis, start + indent + float(axis == ACROSS ? column : row) * (cell + gap), cell);
    }
}

} // namespace orbrush
