#pragma once

#include <string>

namespace orbrush {

class RandomNameUtil {
public:
    /// "ShyOwl42": a number follows where there is room for it. All pairs of resources/names fit into the
    /// eight letters that a name may have.
    static std::string GetRandomName();
};

} // namespace orbrush
