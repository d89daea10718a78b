#pragma once

#include "engine/draw/picture.h"

namespace orbrush {

/// The middle of what a screen shows in `part`, in the shape of the whole screen: no more than its colours,
/// and dark. A few pixels, which are stretched.
Picture BlurredScene(const Pixels& screen, const PixelArea& part);

} // namespace orbrush
