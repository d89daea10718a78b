#include "game/level/ending/fit_row.h"

#include "engine/object/object.h"
#include "engine/ui/grid_layout.h"
#include "engine/ui/layout_element.h"

#include <algorithm>

namespace orbrush {

void FitRow(GridLayout& row, size_t count) {
    constexpr size_t LARGE = 3, IN_A_ROW = 4;
    constexpr float SMALLER = 0.76f;
    const size_t rows = count > IN_A_ROW ? 2 : 1;
    const float scale = count > LARGE ? SMALLER : 1;
    row.columns = std::max(1, int((count + rows - 1) / rows));
    row.GetObject().SetLocalScale(scale);
    row.GetObject().GetParent()->Get<LayoutElement>()->preferredHeight =
        float(rows) * (row.cellSize.y + row.spacing.y) * scale;
}

} // namespace orbrush
