#include "service/wire/public_text.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "engine/base/word_filter.h"
#include "service/wire/json.h"

#include <glib.h>
#include <string_view>

namespace orbrush::service {
namespace {

/// Those of older standards, and marks that break, turn or hide what others read: U+0080 to 9F, 200B, 200E,
/// 200F, 2028 to 202E, 2060 to 206F, FEFF.
bool IsControl(std::string_view letter) {
    const auto byte = [&](size_t i) { return i < letter.size() ? static_cast<unsigned char>(letter[i]) : 0; };
    if (byte(0) < ' ' || byte(0) == 0x7F)
        return true;
    if (byte(0) == 0xC2)
        return byte(1) < 0xA0;
    if (byte(0) == 0xE2 && byte(1) == 0x80)
        return byte(2) == 0x8B || byte(2) == 0x8E || byte(2) == 0x8F || (byte(2) >= 0xA8 && byte(2) <= 0xAE);
    return (byte(0) == 0xE2 && byte(1) == 0x81 && byte(2) >= 0xA0 && byte(2) <= 0xAF) ||
           (byte(0) == 0xEF && byte(1) == 0xBB && byte(2) == 0xBF);
}

/// Of a letter inside a whole string.
gunichar CodeOf(std::string_view letter) {
    return g_utf8_get_char(letter.data());
}

/// Ligatures of Arabic words and phrases, the longest dashes, and cuneiform.
bool IsWide(gunichar code) {
    return (code >= 0xFD50 && code <= 0xFDFF) || code == 0x2E3A || code == 0x2E3B ||
           g_unichar_get_script(code) == G_UNICODE_SCRIPT_CUNEIFORM;
}

/// The lists of the game.
WordFilter ReadBadWords() {
    const auto read = [](const char* name) {
        const std::string file = ProjectFolder() + "/resources/names/" + name;
        return Json::parse(ReadFile(file).value_or("[]")).get<std::vector<std::string>>();
    };
    return {read("Profane.json"), read("StrictProfane.json")};
}

/// Calls what it is given with each letter of a text.
template <class Use> void ForEachLetter(std::string_view utf8, Use use) {
    for (size_t begin = 0, end; begin < utf8.size(); begin = end) {
        end = begin + 1;
        while (end < utf8.size() && (utf8[end] & 0xC0) == 0x80)
            ++end;
        use(utf8.substr(begin, end - begin));
    }
}

} // namespace

std::string PublicText(const std::string& utf8, size_t mostLetters) {
    static const WordFilter badWords = ReadBadWords();
    constexpr int MOST_ACCENTS = 3; // on one letter; some scripts need them
    std::string text;
    bool isSeen = false;
    ForEachLetter(utf8, [&, letters = size_t(0), accents = 0](std::string_view letter) mutable {
        accents = g_unichar_ismark(CodeOf(letter)) ? accents + 1 : 0;
        if (letters >= mostLetters || IsControl(letter) || accents > MOST_ACCENTS)
            return;
        text += letter;
        ++letters;
        isSeen = isSeen || g_unichar_isgraph(CodeOf(letter));
    });
    badWords.Hides(text, text); // last, for in a long text it takes long
    return isSeen ? text : "";
}

std::string PublicName(const std::string& utf8, size_t mostLetters) {
    std::string name;
    ForEachLetter(utf8, [&](std::string_view letter) {
        if (!IsWide(CodeOf(letter)))
            name += letter;
    });
    return PublicText(name, mostLetters);
}

} // namespace orbrush::service
