#pragma once

#include "engine/draw/picture.h"

namespace orbrush {

enum class GiftType;

/// For where a gift is all that one looks at.
Picture LargeGiftIcon(GiftType type);

} // namespace orbrush
