#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace orbrush::synth {

/// What is wrong in a patch, score or sound file: "file:line: what".
struct TextError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

std::string ReadText(const std::filesystem::path& file);

/// One line of a file, read word by word. A word that begins with # starts a comment.
class TextLine {
public:
    TextLine(std::string file, int number, std::vector<std::string> words);

    [[noreturn]] void Fail(const std::string& what) const;
    /// Fails when words are left.
    void ExpectEnd() const;
    bool AtEnd() const { return next == words.size(); }
    const std::string& Peek() const;
    /// The next word; fails with "... is missing" at the end of the line.
    std::string Word(const std::string& what);
    double Number(const std::string& what, double lowest, double highest);

private:
    std::string file;
    int number;
    std::vector<std::string> words;
    size_t next = 0;
};

/// All lines that hold words. `file` is only used to name the place of a mistake.
std::vector<TextLine> SplitLines(const std::string& text, const std::string& file);

} // namespace orbrush::synth
