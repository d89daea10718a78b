#include "engine/text/numbers.h"

#include <algorithm>
#include <glib.h>
#include <unicode/uchar.h>

namespace orbrush {
namespace {

/// What stands between these two has a direction of its own.
constexpr std::string_view BEGIN = "\u2066", END = "\u2069";

std::size_t CurrencyAt(std::string_view text) {
    const gunichar letter = text.empty() ? 0 : g_utf8_get_char(text.data());
    const bool isSign = letter && g_unichar_type(letter) == G_UNICODE_CURRENCY_SYMBOL;
    return isSign ? std::size_t(g_unichar_to_utf8(letter, nullptr)) : 0;
}

/// Letters that are written from left to right, in whatever alphabet, and the digits of their words.
bool IsLeftToRight(gunichar letter) {
    return letter < 0x80 ? g_ascii_isalnum(char(letter))
                         : u_charDirection(UChar32(letter)) == U_LEFT_TO_RIGHT;
}

/// Whether such a word goes on at this place. Its last letter may wear accents.
bool IsAfterWord(const std::string& text, std::size_t at) {
    const char* before = text.data() + at;
    while (before > text.data()) {
        before = g_utf8_prev_char(before);
        const gunichar letter = g_utf8_get_char(before);
        if (u_charDirection(UChar32(letter)) != U_DIR_NON_SPACING_MARK)
            return IsLeftToRight(letter);
    }
    return false;
}

/// How long the number is that begins here, with what belongs to it: "+5%", "$4.99", "0/25", "12K", "x1½".
/// 0: there is none.
std::size_t NumberAt(std::string_view text) {
    const auto isDigit = [&](std::size_t at) { return at < text.size() && g_ascii_isdigit(text[at]); };
    const bool isFactor = text[0] == 'x';
    std::size_t end = isFactor || text[0] == '+' || text[0] == '-' ? 1 : 0;
    end += CurrencyAt(text.substr(end));
    if (!isDigit(end))
        return 0;
    constexpr std::string_view INSIDE = ".,:/";
    while (isDigit(end) || (end < text.size() && INSIDE.find(text[end]) != INSIDE.npos && isDigit(end + 1)))
        ++end;
    constexpr std::string_view HALF = "½";
    if (text.substr(end).starts_with(HALF))
        end += HALF.size();
    else if (isFactor)
        return 0; // its letter gives it a direction
    const std::size_t sign = CurrencyAt(text.substr(end));
    const bool hasUnit = sign == 0 && end < text.size() && (text[end] == '%' || g_ascii_isalpha(text[end]));
    return end + sign + hasUnit;
}

} // namespace

MarkedText HoldNumbersTogether(const MarkedText& text) {
    MarkedText result;
    std::vector<std::size_t> marks; // where they go in the old text
    for (std::size_t at = 0; at < text.text.size();) {
        const std::string_view rest = std::string_view(text.text).substr(at);
        std::size_t length = NumberAt(rest);
        const bool isInWord =
            length > 0 && (IsAfterWord(text.text, at) ||
                           (length < rest.size() && IsLeftToRight(g_utf8_get_char(&rest[length]))));
        if (length > 0 && !isInWord) {
            result.text.append(BEGIN).append(rest.substr(0, length)).append(END);
            marks.insert(marks.end(), {at, at + length});
        } else {
            length = std::size_t(g_utf8_next_char(rest.data()) - rest.data());
            result.text.append(rest.substr(0, length));
        }
        at += length;
    }
    const auto moved = [&](std::size_t place) {
        return place + BEGIN.size() * std::size_t(std::ranges::lower_bound(marks, place) - marks.begin());
    };
    for (const MarkedText::Stretch& stretch : text.stretches)
        result.stretches.push_back({moved(stretch.begin), moved(stretch.end), stretch.look});
    return result;
}

} // namespace orbrush
