#pragma once

#include "engine/text/layout.h"

namespace orbrush {

/// The picture's place is in units of the layout.
TextPicture Paint(const TextLayout& layout, const TextStyle& style, float scale);

} // namespace orbrush
