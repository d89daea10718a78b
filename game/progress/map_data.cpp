#include "game/progress/map_data.h"

#include "engine/base/log.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/core/text_rows.h"

#include <algorithm>
#include <numeric>
#include <string_view>

namespace orbrush {
bool MapData::LoadData(const std::string& text, const std::string& fileName,
                       std::vector<std::string>* faults) {
    std::vector<Line> lines;
    size_t faultCount = 0;
    ForEachLine(text, [&](std::string_view line, int lineNumber) {
        Line fields{};
        int count = 0;
        ForEachField(line, [&](std::string_view field) {
            int value = 0;
            if (!ReadWhole(field, value) || value < 0) {
                value = 0;
                std::string fault = fileName + ":" + std::to_string(lineNumber) + ": \"" +
                                    std::string(field) + "\" is no bubble id; the cell stays empty";
                if (++faultCount <= MOST_FAULTS_LOGGED)
                    LogError(fault);
                if (faults)
                    faults->push_back(fault);
            }
            if (count < FIELDS)
                fields[count++] = value;
        });
        lines.push_back(fields);
    });

    MapSizeY = int(lines.size());
    BubbleData.clear();
    if (lines.empty())
        return false;
    isStartWithLeft = StartsWithLeft(lines.front());
    for (int i = MapSizeY - 1; i >= 0; --i) {
        int y = i + 1 - MapSizeY;
        for (int position = IsFullRow(y) ? 20 : 19; position >= 0; position -= 2)
            if (int id = lines[i][position])
                BubbleData.push_back({(20 - position) / 2, y, id});
    }
    return !BubbleData.empty();
}

bool MapData::StartsWithLeft(const Line& lowest) {
    if (lowest[20] != 0)
        return false;
    for (int k = 20; k >= 2; --k)
        if (lowest[k] != lowest[k - 1])
            return k % 2 == 1;
    return false;
}

void MapData::ShuffleColors(Random& random) {
    std::array<int, 7> mapping;
    std::iota(mapping.begin(), mapping.end(), 0);
    for (int n = 6; n >= 2; --n)
        std::swap(mapping[random.Range(0, n) + 1], mapping[n]);
    for (Entry& entry : BubbleData) {
        int color = GetColorId(entry.id);
        if (color < 1 || color > 6)
            continue;
        entry.id = GetReplacedBubbleId(entry.id, mapping[color]);
        // The second colour of a double bubble follows, else it might match nothing on the board.
        if (const int second = SecondColorOf(ContentOfId(entry.id)))
            entry.id = ColoredId(ColorOfId(entry.id), DoubleWith(mapping[second]));
    }
}

int MapData::CountSquirrel() const {
    return int(
        std::count_if(BubbleData.begin(), BubbleData.end(), [](const Entry& e) { return IsSquirrel(e.id); }));
}

int MapData::GetColorId(int id) {
    if (id >= 5000)
        return id % 5000;
    if (id >= 4000)
        return id % 4000;
    if (id >= 3000)
        return id % 3000;
    if (id >= 1000)
        return id % 1000;
    return id >= 100 ? id / 100 : id;
}

int MapData::GetReplacedBubbleId(int id, int color) {
    if (id >= 9000)
        return 9000 + (id % 9000) / 10 * 10 + color;
    if (id >= 5000)
        return 5000 + color;
    if (id >= 4000)
        return 4000 + color;
    if (id >= 3000)
        return 3000 + color;
    if (id >= 1000)
        return 1000 + color;
    return id >= 100 ? color * 100 + id % 100 : color;
}

std::string WriteGrid(const std::vector<std::vector<int>>& rows) {
    std::string text;
    for (int row = int(rows.size()) - 1; row >= 0; --row) {
        std::array<int, 21> line{};
        bool full = row % 2 == 1;
        for (int x = 0; x < int(rows[row].size()); ++x)
            line[(full ? 20 : 19) - 2 * x] = rows[row][x];
        if (row == int(rows.size()) - 1 && full && line[20] == 0)
            line[19] = 1; // no cell of this row: it only tells the reader which rows are full
        for (int position = 0; position < 21; ++position)
            text += (position ? "," : "") + std::to_string(line[position]);
        text += '\n';
    }
    return text;
}

} // namespace orbrush
