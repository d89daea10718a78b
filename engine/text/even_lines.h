#pragma once

#include <pango/pango.h>

namespace orbrush {

/// Has a wrapped layout break its lines where they become about as long as each other, and no more of them:
/// else the last one would often be a single word.
void EvenLines(PangoLayout* layout);

} // namespace orbrush
