#pragma once

#include "engine/draw/picture.h"

namespace orbrush {

enum class BoostType;

/// For pop-ups and effects. An empty one for no kind.
Picture LargeBoosterPicture(BoostType boost);

} // namespace orbrush
