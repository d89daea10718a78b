#pragma once

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/hang_figure.h"

namespace orbrush::levels {

constexpr int FLAT = BumperIds::FLAT, TO_THE_LEFT = BumperIds::TO_THE_LEFT,
              TO_THE_RIGHT = BumperIds::TO_THE_RIGHT;

/// Bumpers; on the counter-board there is air.
void Bump(Drawing& d, const Spots& spots, int id = FLAT);

/// A slanted row of touching cells, from its lower end upwards; so many columns further with each row.
Spots Slope(const Drawing& d, float u, int bottom, int top, float run);

/// A colour for each upright layer: from below any of them can be hit, from the side they come in turn.
void Layer(Drawing& d, const Spots& spots, float width = 2);
/// Fills the space between a ceiling and the cells that hide it from shots, in such layers.
Spots Hoard(Drawing& d, const Spots& shelter, int ceiling, float layer = 2);

/// Where a board can be closed from below.
enum class Shelf { ONE_WALL, BOTH_WALLS, FREE };

/// A row for bumpers and what holds it. Shots pass on the right, in the middle, or at both walls.
Spots DrawShelf(Drawing& d, Shelf kind, int row, float gap);

} // namespace orbrush::levels
