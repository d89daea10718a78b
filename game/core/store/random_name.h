#pragma once

#include <string>

namespace orbrush {

class RandomNameUtil {
public:
    /// "ShyOtter", or "RedFox7" when there is room left for a number.
    static std::string GetRandomName();
};

} // namespace orbrush
