#pragma once

#include <map>
#include <string>

namespace orbrush::levels {

/// The boards that somebody drew: "33 cut the rope.txt" is level 33.
struct HandDrawn {
    std::map<int, std::string> ideas, grids,
        without; // the last are the same boards with the idea switched off
};
/// From the folder of sources. A file that is no level, or no sound one, is an error that names it.
HandDrawn ReadHandDrawn(const std::string& sources);

} // namespace orbrush::levels
