#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// Mixes each of red, green and blue anew from all three and a constant: enough for a greyed-out button,
/// an evening on the map and a picture for colour-blind eyes, and blending two is exact.
struct ColorMatrix {
    float red[4]{1, 0, 0, 0};
    float green[4]{0, 1, 0, 0};
    float blue[4]{0, 0, 1, 0};

    bool operator==(const ColorMatrix&) const = default;
};

ColorMatrix Lerp(const ColorMatrix& a, const ColorMatrix& b, float t);

/// Three rows of "red green blue" or "red green blue constant", parted by commas.
bool ParseText(ColorMatrix& matrix, std::string_view text, std::string& problem);
std::string FormatText(const ColorMatrix& matrix);

} // namespace orbrush
