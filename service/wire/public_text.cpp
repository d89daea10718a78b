#include "service/wire/public_text.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "engine/base/word_filter.h"
#include "engine/text/seen_letters.h"
#include "service/wire/json.h"

#include <algorithm>
#include <glib.h>
#include <string_view>

namespace orbrush::service {
namespace {

/// Of a letter inside a whole string.
gunichar CodeOf(std::string_view letter) {
    return g_utf8_get_char(letter.data());
}

/// Also those of older standards, and marks that break, turn or hide what others read.
bool IsControl(std::string_view letter) {
    constexpr std::pair<gunichar, gunichar> CONTROLS[] = {
        {0, 0x1F},        {0x7F, 0x9F},     {0x61C, 0x61C},   {0x200B, 0x200B}, {0x200E, 0x200F},
        {0x2028, 0x202E}, {0x2060, 0x206F}, {0xFEFF, 0xFEFF}, {0xFFF9, 0xFFFC}};
    return std::ranges::any_of(CONTROLS, [code = CodeOf(letter)](const auto& range) {
        return code >= range.first && code <= range.second;
    });
}

/// Ligatures of Arabic words and phrases, the longest dashes, and cuneiform.
bool IsWide(std::string_view letter) {
    const gunichar code = CodeOf(letter);
    return (code >= 0xFD50 && code <= 0xFDFF) || code == 0x2E3A || code == 0x2E3B ||
           g_unichar_get_script(code) == G_UNICODE_SCRIPT_CUNEIFORM;
}

/// The lists of the game.
const WordFilter& BadWords() {
    const auto read = [](const char* name) {
        const std::string file = ProjectFolder() + "/resources/names/" + name;
        return Parse(ReadFile(file).value_or("[]")).get<std::vector<std::string>>();
    };
    static const WordFilter words(read("Profane.json"), read("StrictProfane.json"));
    return words;
}

std::string_view TakeLetter(std::string_view& utf8) {
    size_t length = 1;
    while (length < utf8.size() && (utf8[length] & 0xC0) == 0x80)
        ++length;
    const std::string_view letter = utf8.substr(0, length);
    utf8.remove_prefix(length);
    return letter;
}

/// Reads no further than it has to: some send a book.
std::string Clean(std::string_view utf8, size_t mostLetters, bool (*isUnwanted)(std::string_view letter)) {
    std::string text;
    bool isSeen = false;
    int accents = 0;
    for (size_t letters = 0; letters < mostLetters && !utf8.empty();) {
        const std::string_view letter = TakeLetter(utf8);
        const gunichar code = CodeOf(letter);
        if (isUnwanted(letter) || (g_unichar_ismark(code) && ++accents > MOST_ACCENTS))
            continue;
        if (!g_unichar_iszerowidth(code)) // what joins letters doesn't part them from their accents
            accents = 0;
        text += letter;
        ++letters;
        isSeen = isSeen || IsSeenLetter(code);
    }
    if (!isSeen)
        return {};
    BadWords().Hides(text, text);
    return text;
}

} // namespace

std::string PublicText(const std::string& utf8, size_t mostLetters) {
    return Clean(utf8, mostLetters, IsControl);
}

std::string PublicName(const std::string& utf8, size_t mostLetters) {
    return Clean(utf8, mostLetters,
                 [](std::string_view letter) { return IsControl(letter) || IsWide(letter); });
}

} // namespace orbrush::service
