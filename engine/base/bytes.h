#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace orbrush {

// Bytes are held in std::string, like the files, bodies and columns that they come from.

/// As C libraries want them.
inline const uint8_t* RawBytes(std::string_view bytes) {
    return reinterpret_cast<const uint8_t*>(bytes.data());
}
inline uint8_t* RawBytes(std::string& bytes) {
    return reinterpret_cast<uint8_t*>(bytes.data());
}

/// Lower-case hexadecimal.
std::string ToHex(std::string_view bytes);

/// Standard Base64 with padding, in one line.
std::string ToBase64(std::string_view bytes);
/// White space between the characters is skipped. Throws std::invalid_argument when it isn't Base64.
std::string FromBase64(std::string_view text);

} // namespace orbrush
