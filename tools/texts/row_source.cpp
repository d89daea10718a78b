/*
 * Generates C++ headers from a folder of texts: an enum of row ids, an array of row names and an
 * array of language codes. CreateLocalization builds the three in memory, with
 * MakeValidVariableName as the test for names and ToLiteral for quoting, and then passes them to
 * WriteWhenChanged.
 */
#include "tools/texts/row_source.h"

#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "game/text/text_files.h"

#include <cstdio>
#include <filesystem>
#include <stdexcept>

namespace orbrush {
namespace {

constexpr const char* HEAD = "// Made by the build from resources/texts. Don't edit.\n"
                             "#pragma once\n\n#include <string_view>\n\nnamespace orbrush {\n";
constexpr const char* FOOT = "\n} // namespace orbrush\n";

// A missing file compares unequal to any text, so it gets written. An equal one keeps its time
// stamp, which spares the build from compiling what includes it.
void WriteWhenChanged(const std::filesystem::path& file, const std::string& text) {
    if (ReadFile(file) == text)
        return;
    std::filesystem::create_directories(file.parent_path());
    WriteWhole(file, text);
}

} // namespace

// "3 lives!" becomes "_3_lives_". It serves as a test as well: a name that comes back unchanged is
// accepted as a row's name.
std::string MakeValidVariableName(std::string text) {
    if (!text.empty() && text[0] >= '0' && text[0] <= '9')
        text.insert(0, "_");
    for (char& letter : text)
        if (std::string_view(" ,.?\";:'[]{}!@#$%^&*()-/\\").find(letter) != std::string_view::npos)
            letter = '_';
    return text;
}

std::string ToLiteral(std::string_view text) {
    std::string literal = "\"";
    for (size_t i = 0; i < text.size(); ++i) {
        // Unsigned, because a signed char would make bytes from 0x80 on negative and send them to
        // the octal branch; as it is, UTF-8 passes through untouched.
        const auto letter = static_cast<unsigned char>(text[i]);
        // The position found here picks the letter from "abtnvfr\"\\", so both strings must keep
        // the same order: a tab is at 2, which gives "t".
        const size_t named = std::string_view("\a\b\t\n\v\f\r\"\\").find(char(letter));
        char escape[8];
        if (named != std::string_view::npos)
            (literal += '\\') += "abtnvfr\"\\"[named];
        else if (letter < 0x20 ||
                 letter == 0x7F) // octal: a digit that follows would be taken for a part of others
            literal.append(escape, size_t(std::snprintf(escape, sizeof escape, "\\%03o", letter)));
        else
            literal += char(letter);
    }
    return literal + "\"";
}

void CreateLocalization(const std::string& texts, const std::string& folder) {
    std::string ids = "\nenum class rowIds : int {\n",
                names = "\nconstexpr std::string_view ROW_NAMES[] = {\n";
    // Ids and names grow in the same loop, so a row's enum value is also its index in ROW_NAMES. A
    // bad name throws before the first header is written.
    for (const std::string& name : ReadRowNames(texts)) {
        if (MakeValidVariableName(name) != name)
            throw std::runtime_error(texts + "/rows.txt: \"" + name + "\" can't be the name of a row, but " +
                                     MakeValidVariableName(name) + " can");
        ids += "    " + name + ",\n";
        names += "    " + ToLiteral(name) + ",\n";
    }
    std::string codes = "\nconstexpr std::string_view LANGUAGE_CODES[] = {";
    for (const TextLanguage& language : ReadLanguages(texts))
        codes += ToLiteral(language.code) + ", ";
    WriteWhenChanged(folder + "/row_ids.h", HEAD + ids + "};\n" + FOOT);
    WriteWhenChanged(folder + "/language_codes.h", HEAD + codes + "};\n" + FOOT);
    WriteWhenChanged(folder + "/row_names.h", HEAD + names + "};\n" + FOOT);
}

} // namespace orbrush
