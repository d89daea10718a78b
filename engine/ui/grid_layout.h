#pragma once

#include "engine/ui/layout_group.h"

namespace orbrush {

/// Children in cells of one size, row by row from the top left.
class GridLayout final : public LayoutGroup {
public:
    Vec2 cellSize{100, 100};
    Vec2 spacing;
    int columns = 0; // 0: as many as there is room for, or as `rows` asks for
    int rows = 0;
    bool downFirst = false;   // fills the columns one by one
    bool spreads = false;     // the gaps grow with the room
    bool centersRest = false; // a last row that isn't full stands in the middle

    void Measure(int axis) override;
    void Arrange(int axis) override;
    bool Controls(int) const override { return true; }
    static void Describe(Members& members);

private:
    int Columns() const;
    int RowsOf(int columnCount) const;
    LayoutSize Cells(int axis, int least, int liked) const;
};

} // namespace orbrush
