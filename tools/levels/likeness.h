#pragma once

#include "game/progress/map_data.h"

#include <string>

namespace orbrush::levels {

/// The drawing whatever its colours are, and whichever side is left: two levels that differ only in that
/// are alike.
std::string Fingerprint(const MapData& mapData);

/// Whether the left half is the right one turned, in form and colours.
bool IsMirrored(const MapData& mapData);

} // namespace orbrush::levels
