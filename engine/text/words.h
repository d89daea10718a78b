#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace orbrush {

/// A stretch of a text, in bytes.
struct Word {
    std::size_t begin = 0, end = 0;
};

/// The words of a text that is written without spaces, by a dictionary. A single letter belongs to the word
/// before it: most are endings, or the rest of a word that the dictionary doesn't know. Where none is before
/// it, as after a comma, it leads the next one.
std::vector<Word> WordsOf(const std::string& text, const char* language);

} // namespace orbrush
