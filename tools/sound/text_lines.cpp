/*
 * Reads a text file and cuts it into lines of words for a parser to take one by one. Word and
 * Number move on to the next word, Peek doesn't. Mistakes are thrown as a TextError that names the
 * file and, within a line, its number.
 */
#include "tools/sound/text_lines.h"

#include <charconv>
#include <fstream>
#include <sstream>

namespace orbrush::synth {

std::string ReadText(const std::filesystem::path& file) {
    // Binary, so that line ends arrive untouched and the same file gives the same text on every
    // platform.
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
        throw TextError(file.string() + ": can't be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}

TextLine::TextLine(std::string file, int number, std::vector<std::string> words)
    : file(std::move(file)), number(number), words(std::move(words)) {}

void TextLine::Fail(const std::string& what) const {
    throw TextError(file + ":" + std::to_string(number) + ": " + what);
}

void TextLine::ExpectEnd() const {
    if (!AtEnd())
        Fail("\"" + Peek() + "\" is one word too many");
}

const std::string& TextLine::Peek() const {
    // Static, because a reference to it is returned. At the end of a line callers get an empty
    // word instead of a failure.
    static const std::string NONE;
    return AtEnd() ? NONE : words[next];
}

std::string TextLine::Word(const std::string& what) {
    if (AtEnd())
        Fail(what + " is missing");
    return words[next++];
}

double TextLine::Number(const std::string& what, double lowest, double highest) {
    std::string word = Word(what);
    double value = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    // The whole word must be used up: "3x" is no number.
    if (error != std::errc() || end != word.data() + word.size())
        Fail(what + " must be a number, not \"" + word + "\"");
    // Asked this way round, so that "nan", which from_chars accepts, fails too.
    if (!(value >= lowest && value <= highest)) {
        std::ostringstream range;
        range << what << " must lie between " << lowest << " and " << highest << ", not " << word;
        Fail(range.str());
    }
    return value;
}

std::vector<TextLine> SplitLines(const std::string& text, const std::string& file) {
    std::vector<TextLine> lines;
    std::istringstream stream(text);
    std::string line;
    // Empty lines are counted as well, so the number matches what an editor shows.
    for (int number = 1; std::getline(stream, line); ++number) {
        std::istringstream parts(line);
        std::vector<std::string> words;
        // Only a # at the start of a word ends the line; "a#b" stays a word.
        for (std::string word; parts >> word && word[0] != '#';)
            words.push_back(word);
        if (!words.empty())
            lines.emplace_back(file, number, words);
    }
    return lines;
}

} // namespace orbrush::synth
