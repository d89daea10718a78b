#pragma once

#include "engine/draw/picture.h"

#include <string>
#include <vector>

namespace orbrush {

/// The pictures of a baked atlas, in the size in which the screen needs them: they are shrunk when they are
/// unpacked, so nothing has to be resized while it is drawn. `bakedScale` and `wantedScale` are pixels to a
/// unit; pictures only ever shrink.
std::vector<Sprite> ReadAtlas(const std::string& indexFile, float bakedScale, float wantedScale);

} // namespace orbrush
