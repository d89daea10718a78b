#pragma once

#include <string_view>

namespace orbrush {

/// In 16-bit units, as names are counted everywhere: one for most letters, two for those of four bytes.
inline int TextLength(std::string_view text) {
    int length = 0;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        length += byte >= 0xF0 ? 2 : (byte & 0xC0) == 0x80 ? 0 : 1;
    }
    return length;
}

} // namespace orbrush
