#pragma once

#include "engine/base/random.h"
#include "tools/levels/ideas/text_figures.h"

namespace orbrush::levels {

/// The figure as it is, or somewhat higher, lower or broader: so it can return, and no level begins quite
/// like another.
TextFigure Varied(TextFigure figure, Random& random);
/// The same for what stands in the middle of a board, and should stay there.
TextFigure VariedInHeight(TextFigure figure, Random& random);

} // namespace orbrush::levels
