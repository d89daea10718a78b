#pragma once

#include <string>

namespace orbrush {

class RandomNameUtil {
public:
    /// "ShyOwl42": a number follows where there is room for it. All pairs of resources/names fit into the
    /// eight letters that a name may have.
    static std::string GetRandomName();
    /// Whether it may be one of those. A player could have typed the same, but hardly does.
    static bool IsMadeUp(const std::string& name);
};

} // namespace orbrush
