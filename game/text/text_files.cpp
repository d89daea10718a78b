#include "game/text/text_files.h"

#include "engine/base/text.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <stdexcept>

namespace orbrush {
namespace {

void ForEachLine(const std::string& file, const std::function<void(std::string_view line, int number)>& use) {
    const std::optional<std::string> text = ReadFile(file);
    if (!text)
        throw std::runtime_error(file + " can't be read");
    int number = 0;
    for (std::string_view line : Split(*text, '\n'))
        if (++number; !Trim(line).empty() && line[0] != '#')
            use(line, number);
}

[[noreturn]] void Complain(const std::string& file, int line, const std::string& expected) {
    throw std::runtime_error(file + ":" + std::to_string(line) + ": expected " + expected);
}

} // namespace

std::string TextLanguage::FileName() const {
    std::string name = code + ".txt";
    std::transform(name.begin(), name.end(), name.begin(),
                   [](unsigned char c) { return char(std::tolower(c)); });
    return name;
}

std::vector<std::string> ReadRowNames(const std::string& folder) {
    std::vector<std::string> names;
    ForEachLine(folder + "/rows.txt", [&](std::string_view line, int) { names.emplace_back(Trim(line)); });
    return names;
}

std::vector<TextLanguage> ReadLanguages(const std::string& folder) {
    const std::string file = folder + "/languages.txt";
    std::vector<TextLanguage> languages;
    ForEachLine(file, [&](std::string_view line, int number) {
        const std::vector<std::string_view> fields = Split(line, '|');
        if (fields.size() != 8)
            Complain(file, number,
                     "index | code | name in English | own name | system name | number | percent | price");
        const auto text = [&](size_t field) { return std::string(Trim(fields[field])); };
        languages.push_back({text(1), text(3), text(4), text(5), text(6), text(7)});
    });
    return languages;
}

std::vector<TranslatedRow> ReadRowTexts(const std::string& file) {
    std::vector<TranslatedRow> texts;
    ForEachLine(file, [&](std::string_view line, int number) {
        const size_t sign = std::min(line.find('='), line.size());
        texts.push_back({std::string(Trim(line.substr(0, sign))),
                         std::string(Trim(line.substr(std::min(sign + 1, line.size())))), number});
    });
    return texts;
}

} // namespace orbrush
