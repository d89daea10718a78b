#include "tools/levels/sound_boards.h"

#include "engine/base/write_whole.h"
#include "tools/levels/files.h"

#include <fstream>
#include <functional>
#include <sstream>

namespace orbrush::levels {

SoundBoards::SoundBoards(std::string path, const LevelFiles& files) : file(std::move(path)) {
    if (file.empty())
        return;
    judge = std::hash<std::string>()(ReadFile("/proc/self/exe") + ReadFile(files.PointRulesPath()));
    std::ifstream lines(file);
    size_t number = 0;
    if (lines >> number && number == judge)
        while (lines >> number)
            numbers.insert(number);
}

size_t SoundBoards::NumberOf(int level, const MapData& mapData, const LogEntry& entry) {
    std::ostringstream all;
    all << level << ' ' << entry.row.Balls << ' ' << entry.idea << ' ' << int(entry.effort) << ' '
        << mapData.isStartWithLeft << ' ' << entry.figures.average << ' ' << entry.figures.fewest << ' '
        << entry.figures.gifted.ever;
    for (const auto [x, y, id] : mapData.BubbleData)
        all << ' ' << x << ' ' << y << ' ' << id;
    return std::hash<std::string>()(all.str());
}

void SoundBoards::Write() const {
    if (file.empty())
        return;
    std::ostringstream lines;
    lines << judge << '\n';
    for (const size_t number : numbers)
        lines << number << '\n';
    WriteWhole(file, lines.str());
}

} // namespace orbrush::levels
