#pragma once

#include "engine/text/markup.h"

namespace orbrush {

/// For texts that are written from right to left: each number keeps its signs where they are, as "+5%" would
/// become
/// "%5+", and two numbers in a row stand in reading order.
MarkedText HoldNumbersTogether(const MarkedText& text);

} // namespace orbrush
