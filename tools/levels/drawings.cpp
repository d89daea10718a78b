#include "tools/levels/drawings.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

[[noreturn]] void Fail(const std::string& path, int line, const std::string& what) {
    throw std::runtime_error(path + ":" + std::to_string(line) + ": " + what);
}

/// Calls use(words, lineNumber) for every line with something on it.
template <typename Use> void ForEachWords(const std::string& path, Use use) {
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error(path + ": can't be read");
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        std::istringstream stream(line.substr(0, line.find('#')));
        std::vector<std::string> words;
        for (std::string word; stream >> word;)
            words.push_back(word);
        if (!words.empty())
            use(words, number);
    }
}

/// One cell of a level made by hand: a colour, with a letter for what it carries, or a kind of its own.
int ReadCell(const std::string& word) {
    static const std::map<std::string, int> KINDS = {{".", 0},   {"ii", 13}, {"tt", 14},
                                                     {"ss", 15}, {"mm", 17}, {"hh", 35}};
    static const std::map<char, int> CONTENTS = {{'b', 1}, {'+', 2}, {'-', 3}, {'f', 4}, {'c', 25}};
    if (auto kind = KINDS.find(word); kind != KINDS.end())
        return kind->second;
    int color = word[0] - '0';
    if (color < 1 || color > 6)
        return -1;
    if (word.size() == 1)
        return color;
    if (word[1] >= '1' && word[1] <= '6')
        return color * 100 + 30 + word[1] - '0';
    if (word[1] == '*')
        return 3000 + color;
    auto content = CONTENTS.find(word[1]);
    return content == CONTENTS.end() ? -1 : color * 100 + content->second;
}

} // namespace

std::vector<Picture> ReadPictures(const std::string& path) {
    std::vector<Picture> pictures;
    ForEachWords(path, [&](const std::vector<std::string>& words, int line) {
        if (words[0] == "picture") {
            pictures.push_back({words.at(1), {}});
            return;
        }
        if (pictures.empty())
            Fail(path, line, "cells before the first picture");
        std::vector<std::string>& rows = pictures.back().rows;
        std::string row = words[0];
        size_t width = rows.size() % 2 ? 11 : 10;
        if (row.size() == (width + 1) / 2)
            for (size_t x = width / 2; x-- > 0;)
                row += row[x];
        if (row.size() != width)
            Fail(path, line,
                 "the row has " + std::to_string(words[0].size()) + " cells, not " +
                     std::to_string((width + 1) / 2) + " or " + std::to_string(width));
        rows.push_back(row);
    });
    return pictures;
}

std::map<int, Canvas> ReadHandMade(const std::string& path) {
    std::map<int, Canvas> levels;
    std::vector<std::vector<int>> rows;
    int level = 0;
    auto finish = [&] {
        if (!level)
            return;
        Canvas canvas(int(rows.size()));
        canvas.name = "by hand";
        canvas.ForEach([&](Spot s) { canvas.Set(s, rows[size_t(s.y)][size_t(s.x)]); });
        levels[level] = canvas;
        rows.clear();
    };
    ForEachWords(path, [&](const std::vector<std::string>& words, int line) {
        if (words[0] == "level") {
            finish();
            level = std::stoi(words.at(1));
            return;
        }
        std::vector<int>& row = rows.emplace_back();
        for (const std::string& word : words) {
            row.push_back(ReadCell(word));
            if (row.back() < 0)
                Fail(path, line, "\"" + word + "\" is no bubble");
        }
        int width = Canvas::Width(int(rows.size()) - 1);
        if (int(row.size()) == (width + 1) / 2)
            for (int x = width / 2 - 1; x >= 0; --x)
                row.push_back(row[size_t(x)]);
        if (int(row.size()) != width)
            Fail(path, line,
                 "the row has " + std::to_string(row.size()) + " cells, not " + std::to_string(width));
    });
    finish();
    return levels;
}

} // namespace orbrush::levels
