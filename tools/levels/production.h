#pragma once

#include "tools/levels/options.h"

namespace orbrush::levels {

enum class Task {
    MAKE,    // what is missing
    AGAIN,   // draws levels anew
    IMPROVE, // draws levels anew that could do better, and keeps what does
    MEASURE, // keeps the drawings and gives them their shots and stars anew
};
/// Does the task and writes the table. What is not as it should be after drawing is drawn anew.
void MakeLevels(const Options& options, Task task);

} // namespace orbrush::levels
