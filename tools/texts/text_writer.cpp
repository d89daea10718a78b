/*
 * Rewrites the game's text files from a converted sheet while keeping the comments people put into
 * them. WriteTextFiles first has Check compare the sheet with the folder, then writes rows.txt and
 * one file per language. For each of these, TextsOf lays out the rows in the sheet's order and
 * takes the comments from the old file through ReadComments.
 */
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "game/text/text_files.h"
#include "tools/texts/row_source.h"
#include "tools/texts/sheet_localization.h"

#include <map>
#include <set>
#include <stdexcept>
#include <utility>

namespace orbrush {
namespace {

using Sheet = std::vector<sheetLocalization::KeyVal>;

void Check(const Sheet& sheet, const std::string& folder) {
    const std::vector<TextLanguage> languages = ReadLanguages(folder);
    // values[0] is the key, so language i stands at i + 1: the third language needs its code in
    // values[3]. Order matters, as WriteTextFiles picks columns by the same count. Further columns
    // behind the known languages are let through.
    for (size_t i = 0; i < languages.size(); ++i)
        if (i + 1 >= sheet.at(0).values.size() || sheet[0].values[i + 1] != languages[i].code)
            throw std::runtime_error("column " + std::to_string(i + 1) + " of the sheet should be " +
                                     languages[i].code);

    std::set<std::string> rows;
    for (size_t i = 1; i < sheet.size(); ++i)
        if (MakeValidVariableName(sheet[i].key) != sheet[i].key)
            throw std::runtime_error("\"" + sheet[i].key + "\" of the sheet can't be the name of a row");
        else if (!rows.insert(sheet[i].key).second)
            throw std::runtime_error(sheet[i].key + " stands in the sheet twice");
    // Checked in one direction only: a row that is new in the sheet is welcome, one that is gone
    // from it stops the run.
    for (const std::string& name : ReadRowNames(folder))
        if (!rows.contains(name))
            throw std::runtime_error("the sheet has no row " + name +
                                     "; to give it up, delete it from rows.txt first");
}

/// In our files a text is one line.
std::string InOneLine(const std::string& text) {
    // Trimmed first, so that line breaks at the ends vanish instead of turning into "<br>". "\r\n"
    // has to be replaced before its single characters, or "a\r\nb" would get two breaks.
    std::string line(Trim(text));
    for (const char* lineBreak : {"\r\n", "\n", "\r"})
        line = Replace(line, lineBreak, "<br>");
    return line;
}

/// Comments and empty lines, each by the row that they stand above.
std::map<std::string, std::string> ReadComments(const std::string& file, const std::set<std::string>& rows) {
    std::map<std::string, std::string> comments;
    std::string comment;
    const std::string text = ReadFile(file).value_or("");
    for (std::string_view line : Split(text, '\n')) {
        const std::string row(Trim(line.substr(0, line.find('='))));
        // The test for emptiness comes first, so line[0] is read only when there is a character.
        if (Trim(line).empty() || line[0] == '#')
            comment += std::string(line) + "\n";
        else if (rows.contains(row))
            comments[row] = std::exchange(comment, "");
    }
    return comments;
}

// A row without a text in this language is left out of its file. So are rows named "HEADER_...",
// though they do stand in rows.txt.
std::string TextsOf(const Sheet& sheet, size_t column, const std::string& oldFile) {
    std::set<std::string> rows;
    for (const auto& entry : sheet)
        if (!InOneLine(entry.values[column]).empty())
            rows.insert(entry.key);
    std::map<std::string, std::string> comments = ReadComments(oldFile, rows);

    std::string file;
    for (size_t i = 1; i < sheet.size(); ++i)
        if (const std::string& row = sheet[i].key; rows.contains(row) && !row.starts_with("HEADER_"))
            file += comments[row] + row + " = " + InOneLine(sheet[i].values[column]) + "\n";
    return file;
}

} // namespace

void WriteTextFiles(const Sheet& sheet, const std::string& folder) {
    // Must precede the first write: a sheet that doesn't fit throws here, with the folder still
    // unchanged.
    Check(sheet, folder);
    std::string rows;
    for (size_t i = 1; i < sheet.size(); ++i)
        rows += sheet[i].key + "\n";
    WriteWhole(folder + "/rows.txt", rows);
    const std::vector<TextLanguage> languages = ReadLanguages(folder);
    for (size_t i = 0; i < languages.size(); ++i) {
        const std::string file = folder + "/" + languages[i].FileName();
        // TextsOf has read the old file to its end before WriteWhole replaces it, so the comments
        // survive.
        WriteWhole(file, TextsOf(sheet, i + 1, file));
    }
}

} // namespace orbrush
