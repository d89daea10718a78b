#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// Finds listed words in what people write, and hides them. Capitals make no difference.
class WordFilter {
public:
    WordFilter() = default;
    /// Words are found where they stand alone, fragments also inside of others.
    WordFilter(const std::vector<std::string>& words, const std::vector<std::string>& fragments);

    static std::vector<std::string> SplitIntoWords(const std::string& text);
    /// Also tells the word: as it was written, or the part of it that is listed. Empty when there is none.
    bool Finds(const std::string& text, std::string& found) const;
    /// True when there was something to hide; the rest of the message stays as it was.
    bool Hides(const std::string& message, std::string& hidden) const;

private:
    struct Fragment {
        std::string spelling; // as it is listed
        std::u32string letters;
    };
    std::set<std::u32string, std::less<>> words;
    std::vector<Fragment> fragments;
};

/// For comparing what people write, in all alphabets. What is no valid text gets a sign of its own.
std::string InSmallLetters(std::string_view text);

} // namespace orbrush
