#pragma once

#include "tools/levels/ideas/draw.h"

namespace orbrush::levels {

/// Rows at the top, and clouds below them when there is room. Their birds are left when the idea has paid
/// out.
void Sky(Drawing& d, int height);

/// Levels that end with a great fall: there the idea has to carry much, in one piece.
bool IsForGreatFall(const Brief& brief);

} // namespace orbrush::levels
