#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// The drawing for a board of any height. Low ones show their idea alone. High ones show it twice, or below a
/// body that is only to be brought down, or below another idea that the players know: so that boards don't
/// all have the same build. The other idea is none of the `resting` ones.
Sketch Compose(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting = {});

/// Holds the lower part of a board by one more strand, away from the middle, where there is room for one.
void Brace(Sketch& sketch, Random& random);

} // namespace orbrush::levels
