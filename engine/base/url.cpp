#include "engine/base/url.h"

#include <cctype>
#include <charconv>
#include <cstdio>

namespace orbrush {

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    for (const unsigned char letter : text) {
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", letter);
        const bool isPlain =
            letter < 128 &&
            (std::isalnum(letter) || std::string_view("-._~").find(char(letter)) != std::string_view::npos);
        escaped += isPlain ? std::string(1, char(letter)) : code;
    }
    return escaped;
}

std::string UnescapeUrl(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char letter = 0;
        const char* const digits = text.data() + i + 1;
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, letter, 16).ptr == digits + 2)
            i += 2;
        else
            letter = static_cast<unsigned char>(text[i]);
        plain += char(letter);
    }
    return plain;
}

} // namespace orbrush
