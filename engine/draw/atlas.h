#pragma once

#include "engine/draw/picture.h"

#include <string>
#include <vector>

namespace orbrush {

/// The pictures of a baked atlas, in the size in which the screen needs them. Its pages are read later, and
/// shrunk then; so nothing has to be resized while it is drawn.
class Atlas {
public:
    /// `bakedScale` and `wantedScale` are pixels to a unit; pictures only ever shrink.
    Atlas(const std::string& indexFile, float bakedScale, float wantedScale);

    std::vector<Sprite> sprites;
    std::vector<std::shared_ptr<Page>> pages;
};

} // namespace orbrush
