#pragma once

#include <algorithm>
#include <glib.h>
#include <iterator>
#include <string>

namespace orbrush {

/// On one letter of what players write; some scripts need them. More would cover the lines above.
constexpr int MOST_ACCENTS = 3;

/// Some count as letters, and are blanks to who reads: what parts lines and paragraphs, fillers of Korean
/// syllables, braille without a dot, and a note without a head.
inline bool IsSeenLetter(gunichar code) {
    constexpr gunichar BLANKS[] = {0x115F, 0x1160, 0x2028, 0x2029, 0x2800, 0x3164, 0xFFA0, 0x1D159};
    return g_unichar_isgraph(code) && !g_unichar_ismark(code) &&
           std::ranges::find(BLANKS, code) == std::end(BLANKS);
}

/// In whatever script.
inline bool IsNumber(const std::string& utf8) {
    for (const char* letter = utf8.c_str(); *letter; letter = g_utf8_next_char(letter))
        if (!g_unichar_isdigit(g_utf8_get_char(letter)))
            return false;
    return !utf8.empty();
}

inline bool HasSeenLetter(const std::string& utf8) {
    for (const char* letter = utf8.c_str(); *letter; letter = g_utf8_next_char(letter))
        if (IsSeenLetter(g_utf8_get_char(letter)))
            return true;
    return false;
}

} // namespace orbrush
