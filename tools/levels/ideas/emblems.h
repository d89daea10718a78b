#pragma once

#include "tools/levels/ideas/text_figures.h"
#include "tools/levels/worlds.h"

namespace orbrush::levels {

/// The figures of a mood in a text file beside this one; roofs.txt explains their signs.
std::vector<TextFigure> EmblemsOf(const Mood& mood, const std::vector<TextFigure>& all);
std::vector<TextFigure> ReadEmblems(const std::string& file);

/// Draws a figure, moved aside and down by so many cells; rows by an even number.
void DrawEmblem(Drawing& d, const TextFigure& figure, Spot moved = {0, 0});

} // namespace orbrush::levels
