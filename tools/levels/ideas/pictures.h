#pragma once

#include <string>
#include <vector>

namespace orbrush::levels {

/// A picture made of parts, each of which hangs on the one above it.
struct Picture {
    std::string name;
    std::vector<std::string> rows; // 10 and 11 cells in turn; pictures.txt explains the signs
    int colors = 0;
};

/// All of pictures.txt, read once. A fault is thrown with its line.
const std::vector<Picture>& Pictures();

} // namespace orbrush::levels
