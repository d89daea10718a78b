#include "engine/base/word_filter.h"

#include <algorithm>
#include <glib.h>

namespace orbrush {
namespace {

/// A text as it is compared: small letters, of which each knows its bytes.
struct Letters {
    std::u32string small;
    std::vector<std::string_view> bytes;

    explicit Letters(std::string_view text) {
        while (!text.empty()) {
            const gunichar letter = g_utf8_get_char_validated(text.data(), gssize(text.size()));
            const bool isValid = g_unichar_validate(letter); // others' messages needn't be
            bytes.push_back(text.substr(0, isValid ? size_t(g_unichar_to_utf8(letter, nullptr)) : 1));
            small += isValid ? char32_t(g_unichar_tolower(letter)) : U'\uFFFD';
            text.remove_prefix(bytes.back().size());
        }
    }
};

} // namespace

WordFilter::WordFilter(const std::vector<std::string>& words, const std::vector<std::string>& fragments) {
    for (const std::string& word : words)
        this->words.insert(Letters(word).small);
    for (const std::string& fragment : fragments)
        if (!fragment.empty()) // which would be in every word
            this->fragments.push_back({fragment, Letters(fragment).small});
}

std::vector<std::string> WordFilter::SplitIntoWords(const std::string& text) {
    constexpr const char* BLANKS = " \n\r\t";
    std::vector<std::string> words;
    for (size_t start = 0, end = 0; (start = text.find_first_not_of(BLANKS, end)) != text.npos;) {
        end = std::min(text.find_first_of(BLANKS, start), text.size());
        words.push_back(text.substr(start, end - start));
    }
    return words;
}

bool WordFilter::Finds(const std::string& text, std::string& found) const {
    found.clear();
    for (const std::string& word : SplitIntoWords(text)) {
        const std::u32string letters = Letters(word).small;
        const auto fragment = std::ranges::find_if(
            fragments, [&](const Fragment& each) { return letters.find(each.letters) != letters.npos; });
        if (fragment != fragments.end())
            found = fragment->spelling;
        else if (words.contains(letters))
            found = word;
        else
            continue;
        return true;
    }
    return false;
}

bool WordFilter::Hides(const std::string& message, std::string& hidden) const {
    const Letters letters(message);
    const std::u32string& text = letters.small;
    std::vector<bool> isHidden(text.size());
    const auto hide = [&](size_t start, size_t count) {
        std::fill_n(isHidden.begin() + long(start), count, true);
    };
    for (size_t start = 0, end = 0; start < text.size(); start = end + 1) {
        end = size_t(std::find_if(text.begin() + long(start), text.end(), g_unichar_isspace) - text.begin());
        const std::u32string word = text.substr(start, end - start);
        if (words.contains(word)) {
            hide(start, word.size());
            continue;
        }
        for (const Fragment& fragment : fragments)
            if (const size_t at = word.find(fragment.letters); at != word.npos)
                hide(start + at, fragment.letters.size());
    }
    std::string result;
    for (size_t i = 0; i < text.size(); ++i)
        result += isHidden[i] ? "*" : letters.bytes[i];
    hidden = result; // which may be the message itself
    return std::ranges::find(isHidden, true) != isHidden.end();
}

std::string InSmallLetters(std::string_view text) {
    std::string small;
    for (const char32_t letter : Letters(text).small) {
        char bytes[6];
        small.append(bytes, size_t(g_unichar_to_utf8(letter, bytes)));
    }
    return small;
}

} // namespace orbrush
