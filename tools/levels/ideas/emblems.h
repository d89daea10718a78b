#pragma once

#include "tools/levels/ideas/text_figures.h"
#include "tools/levels/worlds.h"

#include <map>

namespace orbrush::levels {

using Emblems = std::map<const Mood*, std::vector<TextFigure>>;
/// The figures of all moods from a text file beside this one; roofs.txt explains their signs.
Emblems ReadEmblems(const std::string& file);

/// Draws a figure, moved aside and down by so many cells; down by an even number.
void DrawEmblem(Drawing& d, const TextFigure& figure, Spot moved = {0, 0});

} // namespace orbrush::levels
