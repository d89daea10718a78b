#include "game/progress/level_table.h"

#include "engine/base/log.h"
#include "game/core/text_rows.h"

#include <algorithm>
#include <cctype>

namespace orbrush {
namespace {

bool BeginsWith(std::string_view line, std::string_view word) {
    return line.size() >= word.size() &&
           std::equal(word.begin(), word.end(), line.begin(), [](char x, char y) {
               return std::tolower((unsigned char)x) == std::tolower((unsigned char)y);
           });
}

/// Every single separator ends a field, so that an empty one is seen.
std::vector<std::string_view> SplitStrictly(std::string_view line) {
    std::vector<std::string_view> fields;
    size_t start = 0;
    for (size_t i = 0; i <= line.size(); ++i)
        if (i == line.size() || IsFieldSeparator(line[i])) {
            fields.push_back(line.substr(start, i - start));
            start = i + 1;
        }
    return fields;
}

int ReadVersion(std::string_view line, const std::string& where) {
    std::vector<std::string_view> fields;
    ForEachField(line, [&](std::string_view field) { fields.push_back(field); });
    int version = 0;
    if (fields.size() < 2 || !ReadWhole(fields[1], version)) {
        LogError(where + "Invalid Version: " + std::string(line));
        return 0;
    }
    return version;
}

} // namespace

LevelConfigFileData ParseLevelConfig(const std::string& text, const std::string& fileName) {
    enum { LEVEL, STAR1, STAR2, STAR3, AVG_WINBALLS, DIFF_CATEGORY, DIFF_SCORE, BIRDS, NEEDED };
    static const char* const NAMES[] = {
        "level",         "star one score", "star two score", "star three score",
        "average shots", "category",       "added shots",    "birds"};
    LevelConfigFileData data;
    int count = 0;
    auto fault = [&](int lineNumber, const std::string& what) {
        data.faults.push_back(fileName + ":" + std::to_string(lineNumber) + ": " + what);
        if (data.faults.size() <= MOST_FAULTS_LOGGED)
            LogError(data.faults.back());
    };
    ForEachLine(text, [&](std::string_view line, int lineNumber) {
        ++count;
        if (count == 1) {
            if (BeginsWith(line, "version")) {
                data.Version = ReadVersion(line, fileName + ": ");
                return;
            }
            LogError(fileName + ": No Version found in level csv");
        }
        if (count == 2 && BeginsWith(line, "Level"))
            return;
        std::vector<std::string_view> fields = SplitStrictly(line);
        if (fields.size() < NEEDED)
            return fault(lineNumber,
                         "the row has " + std::to_string(fields.size()) + " fields, not 8 or more");
        int values[NEEDED] = {};
        constexpr int MOST = 1'000'000'000; // so that two can be added
        for (int column : {LEVEL, STAR1, STAR2, STAR3, AVG_WINBALLS, DIFF_SCORE, BIRDS})
            if (!ReadWhole(fields[column], values[column]) || values[column] < -MOST || values[column] > MOST)
                return fault(lineNumber, std::string("the ") + NAMES[column] + " \"" +
                                             std::string(fields[column]) +
                                             "\" is no number; the row is left out");
        data.Data[values[LEVEL]] = {
            values[LEVEL],        values[BIRDS], values[AVG_WINBALLS] + values[DIFF_SCORE],
            values[AVG_WINBALLS], values[STAR1], values[STAR2],
            values[STAR3]};
    });
    return data;
}

int StarsFor(int score, const std::array<int, 3>& targets) {
    return int(std::ranges::count_if(targets, [=](int target) { return score >= target; }));
}

LevelConfigFileData ChooseLevelConfig(LevelConfigFileData builtIn, const std::string& downloaded) {
    if (downloaded.empty())
        return builtIn;
    LevelConfigFileData copy = ParseLevelConfig(downloaded, "downloaded level table");
    LogInfo("Level Config Local: [" + std::to_string(builtIn.Version) +
            "] Cloud: " + std::to_string(copy.Version));
    if (copy.Version <= builtIn.Version)
        return builtIn;
    std::erase_if(copy.Data, [&](const auto& row) { // nobody wins a level without shots
        const auto known = builtIn.Data.find(row.first);
        return row.second.Balls <= 0 && known != builtIn.Data.end() && known->second.Balls > 0;
    });
    copy.Data.merge(builtIn.Data);
    return copy;
}

bool PointRules::Parse(const std::string& text, const std::string& fileName,
                       std::vector<std::string>* faults) {
    rows.clear();
    bool good = true;
    ForEachLine(text, [&](std::string_view line, int lineNumber) {
        std::array<int, 4> row{};
        size_t count = 0;
        bool readable = true;
        ForEachField(line, [&](std::string_view field) {
            int value = 0;
            readable = ReadWhole(field, value) && readable;
            if (count < row.size())
                row[count] = value;
            ++count;
        });
        if (count != row.size() || !readable) {
            good = false;
            std::string fault = fileName + ":" + std::to_string(lineNumber) +
                                ": four numbers expected, not \"" + std::string(line) + "\"";
            LogWarning(fault);
            if (faults)
                faults->push_back(fault);
        }
        rows.push_back(row);
    });
    return good;
}

int PointRules::At(int row, int rowsFromEnd, Column column) const {
    if (rows.empty())
        return 0;
    return rows[std::clamp(row, 0, std::max(int(rows.size()) - rowsFromEnd, 0))][column];
}

} // namespace orbrush
