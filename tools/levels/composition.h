#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// The drawing for a board of any height. It hangs from a figure of its world's mood, which the brief has to
/// name, and may carry that world's emblems. High ones may show another idea of the mood above it, but none
/// of the `resting` ones.
Sketch Compose(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting = {});

/// Holds the lower part of a board by one more strand, away from the middle, where there is room for one.
void Brace(Sketch& sketch, Random& random);

} // namespace orbrush::levels
