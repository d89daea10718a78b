#pragma once

#include "tools/levels/ideas/draw.h"

namespace orbrush::levels {

/// What a high board has above its idea: a figure of its own so many rows high, with air in it. Its last row
/// spans the board, so that everything can hang there. One bird sits in it, for the end of the game.
void HangCrown(Drawing& d, int height);

/// For drawings that grow by their crown: only very high boards show the idea in two storeys.
Sketch UnderCrown(const Brief& brief, Sketch (*draw)(const Brief& brief));

} // namespace orbrush::levels
