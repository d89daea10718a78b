#include "engine/text/words.h"

#include <cstdint>
#include <memory>
#include <unicode/ubrk.h>

namespace orbrush {

std::vector<Word> WordsOf(const std::string& text, const char* language) {
    UErrorCode problem = U_ZERO_ERROR;
    const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> ends(
        ubrk_open(UBRK_WORD, language, nullptr, 0, &problem), ubrk_close);
    const std::unique_ptr<UText, decltype(&utext_close)> read(
        utext_openUTF8(nullptr, text.data(), int64_t(text.size()), &problem), utext_close);
    ubrk_setUText(ends.get(), read.get(), &problem);
    std::vector<Word> words;
    if (U_FAILURE(problem))
        return words;
    constexpr std::size_t ONE_LETTER = 3; // bytes
    bool isAfterWord = false;
    for (int32_t begin = 0, end; (end = ubrk_next(ends.get())) != UBRK_DONE; begin = end) {
        const bool isWord = ubrk_getRuleStatus(ends.get()) >= UBRK_WORD_IDEO;
        if (isAfterWord && isWord &&
            (std::size_t(end - begin) == ONE_LETTER || words.back().end - words.back().begin == ONE_LETTER))
            words.back().end = std::size_t(end);
        else
            words.push_back({std::size_t(begin), std::size_t(end)});
        isAfterWord = isWord;
    }
    return words;
}

} // namespace orbrush
