#include "service/wire/public_text.h"

#include <string_view>

namespace orbrush::service {
namespace {

/// Those of older standards, and marks that turn or hide what others read: U+0080 to 9F, 200B, 200E,
/// 200F, 202A to 202E, 2060 to 206F, FEFF.
bool IsControl(std::string_view letter) {
    const auto byte = [&](size_t i) { return i < letter.size() ? static_cast<unsigned char>(letter[i]) : 0; };
    if (byte(0) < ' ' || byte(0) == 0x7F)
        return true;
    if (byte(0) == 0xC2)
        return byte(1) < 0xA0;
    if (byte(0) == 0xE2 && byte(1) == 0x80)
        return byte(2) == 0x8B || byte(2) == 0x8E || byte(2) == 0x8F || (byte(2) >= 0xAA && byte(2) <= 0xAE);
    return (byte(0) == 0xE2 && byte(1) == 0x81 && byte(2) >= 0xA0 && byte(2) <= 0xAF) ||
           (byte(0) == 0xEF && byte(1) == 0xBB && byte(2) == 0xBF);
}

} // namespace

std::string PublicText(const std::string& utf8, size_t mostLetters) {
    std::string text;
    size_t letters = 0;
    for (size_t begin = 0, end; begin < utf8.size() && letters < mostLetters; begin = end) {
        end = begin + 1;
        while (end < utf8.size() && (utf8[end] & 0xC0) == 0x80)
            ++end;
        const std::string_view letter = std::string_view(utf8).substr(begin, end - begin);
        if (IsControl(letter))
            continue;
        text += letter;
        ++letters;
    }
    return text;
}

} // namespace orbrush::service
