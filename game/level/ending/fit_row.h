#pragma once

#include <cstddef>

namespace orbrush {

class GridLayout;

/// Makes room for so many pictures: up to three are as large as they are; more are smaller, and stand in two
/// rows when they have to. The place around the grid becomes as high as they are.
void FitRow(GridLayout& row, size_t count);

} // namespace orbrush
