#pragma once

#include "engine/base/random.h"

#include <string>
#include <string_view>

namespace orbrush {

/// A number that is drawn anew each time: "0.5 1.2" in templates, or "1" when it is always the same.
struct Range {
    float low = 0, high = 0;

    Range() = default;
    Range(float value) : low(value), high(value) {}
    Range(float low, float high) : low(low), high(high) {}
    float Pick(Random& random) const { return low == high ? low : random.Range(low, high); }
    bool operator==(const Range&) const = default;
};

bool ParseText(Range& range, std::string_view text, std::string& problem);
std::string FormatText(const Range& range);

/// Many at once: "0.2:30" is thirty after 0.2 seconds, "0:8-12" eight to twelve at the start.
struct Burst {
    float time = 0;
    int least = 0, most = 0;
    bool operator==(const Burst&) const = default;
};

bool ParseText(Burst& burst, std::string_view text, std::string& problem);
std::string FormatText(const Burst& burst);

} // namespace orbrush
