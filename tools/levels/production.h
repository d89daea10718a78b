#pragma once

#include "tools/levels/options.h"

#include <map>

namespace orbrush::levels {

/// The boards that somebody drew: "33 cut the rope.txt" is level 33.
struct HandDrawn {
    std::map<int, std::string> ideas, grids,
        without; // the last are the same boards with the idea switched off
};
HandDrawn ReadHandDrawn(const std::string& sources);

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, const std::string& text);

enum class Task {
    MAKE,    // what is missing
    AGAIN,   // draws levels anew
    MEASURE, // keeps the drawings and gives them their shots and stars anew
};
/// Does the task, draws anew whatever is not as it should be then, and writes the table.
void MakeLevels(const Options& options, Task task);

} // namespace orbrush::levels
