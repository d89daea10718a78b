#pragma once

#include "engine/base/random.h"

#include <string_view>

namespace orbrush::service {

/// Draws what happens to who doesn't exist: always the same for the same question, so nothing has to be kept.
///
///     fate.Of("face").Among(12)        // 0 to 11
///     fate.Of("mood", day).Unit() < 0.3
class Fate {
public:
    constexpr explicit Fate(uint64_t seed) : drawn(Random::Scatter(seed)) {}

    /// Another one for each name and number.
    constexpr Fate Of(std::string_view what, int64_t which = 0) const {
        uint64_t name = 0xCBF29CE484222325;
        for (const char letter : what)
            name = (name ^ uint64_t(letter)) * 0x100000001B3;
        return Fate(Random::Scatter(drawn ^ name) + uint64_t(which));
    }

    constexpr int Among(size_t count) const { return int(drawn % count); }
    /// From 0 up to, but without, 1.
    constexpr double Unit() const { return double(drawn >> 11) / double(uint64_t(1) << 53); }
    constexpr double Between(double low, double high) const { return low + (high - low) * Unit(); }

private:
    uint64_t drawn;
};

} // namespace orbrush::service
