#include "engine/base/bytes.h"

#include <array>
#include <cstdint>
#include <stdexcept>

namespace orbrush {

namespace {

constexpr std::string_view BASE64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr int8_t NO_DIGIT = -1;

constexpr std::array<int8_t, 256> BASE64_VALUES = [] {
    std::array<int8_t, 256> values{};
    values.fill(NO_DIGIT);
    for (size_t i = 0; i < BASE64.size(); ++i)
        values[uint8_t(BASE64[i])] = int8_t(i);
    return values;
}();

} // namespace

std::string ToHex(std::string_view bytes) {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (uint8_t byte : bytes) {
        text += DIGITS[byte >> 4];
        text += DIGITS[byte & 15];
    }
    return text;
}

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? uint8_t(bytes[i + k]) : 0);
        for (size_t k = 0; k < 4; ++k)
            text += k <= count ? BASE64[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    int digits = 0, padding = 0;
    for (char c : text) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n')
            continue;
        int8_t value = c == '=' ? 0 : BASE64_VALUES[uint8_t(c)];
        bool misplaced = c == '=' ? digits % 4 < 2 : padding > 0;
        if (value == NO_DIGIT || misplaced)
            throw std::invalid_argument("The text is not valid Base64.");
        padding += c == '=';
        group = group << 6 | uint32_t(value);
        if (++digits % 4 == 0) {
            for (int k = 0; k < 3 - padding; ++k)
                bytes += char(group >> (16 - 8 * k));
            group = 0;
        }
    }
    if (digits % 4 != 0)
        throw std::invalid_argument("The text is not valid Base64: its length is no multiple of 4.");
    return bytes;
}

} // namespace orbrush
