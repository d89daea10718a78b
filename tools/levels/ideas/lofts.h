#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// What fills the upper part of a high board, so that the idea hangs below it in the rows that are seen
/// first: a funnel, a gate, a leaning wall ... It holds birds for the third act.
Sketch DrawLoft(const Brief& brief);

} // namespace orbrush::levels
