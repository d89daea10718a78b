#pragma once

#include <string>
#include <vector>

/// Reads the files of resources/texts: rows.txt names the rows, languages.txt the columns, and each language
/// has a file of "ROW = text" lines. Empty lines and those that begin with # don't count. All throw
/// std::runtime_error, with file and line, when a file is missing or wrong; a line without "=" names a row
/// that nobody knows.
namespace orbrush {

struct TextLanguage {
    std::string code;                   // "ZH-TW"
    std::string ownName;                // for the player's choice
    std::string systemName;             // as a device reports it
    std::string number, percent, price; // 1234.5, 20 percent and 4.99 dollars as it writes them

    std::string FileName() const; // "zh-tw.txt"
};

struct TranslatedRow {
    std::string row;
    std::string text;
    int line = 0;
};

std::vector<std::string> ReadRowNames(const std::string& folder);
std::vector<TextLanguage> ReadLanguages(const std::string& folder);
std::vector<TranslatedRow> ReadRowTexts(const std::string& file);

} // namespace orbrush
