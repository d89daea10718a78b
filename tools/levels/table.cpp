#include "tools/levels/table.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int TABLE_ROWS = 10000;

/// The lines of a level table.
class TableText {
public:
    explicit TableText(int version)
        : text("version," + std::to_string(version) +
               "\nLevel,Star1,Star2,Star3,AvgBalls,Category,Slack,Birds,Balls,Range\n") {}

    void Add(int level, int star1, int star2, int star3, int averageBalls = 0, int category = 0,
             int slack = 0, int birds = 0, int balls = 0) {
        for (int field : {level, star1, star2, star3, averageBalls, category, slack, birds, balls})
            text += std::to_string(field) + ',';
        text += "0\n";
    }

    std::string text;
};

std::string LowestTargets(const LevelFiles& files, const LevelConfigFileData& replaced) {
    std::map<int, LevelConfigData> lowest = files.ReadLowestTargets().Data;
    for (const auto& [level, row] : replaced.Data) {
        if (level > LEVELS)
            break;
        LevelConfigData& kept = lowest.emplace(level, row).first->second;
        kept.StarOneScore = std::min(kept.StarOneScore, row.StarOneScore);
        kept.StarTwoScore = std::min(kept.StarTwoScore, row.StarTwoScore);
        kept.StarThreeScore = std::min(kept.StarThreeScore, row.StarThreeScore);
    }
    TableText table(replaced.Version);
    for (const auto& [level, row] : lowest)
        table.Add(level, row.StarOneScore, row.StarTwoScore, row.StarThreeScore);
    return table.text;
}

} // namespace

std::map<std::string, std::string> TableFiles(const LevelFiles& files, const Logbook& logbook) {
    std::map<std::string, std::string> texts;
    if (const LevelConfigFileData replaced = files.ReadTable(); replaced.Version < TABLE_VERSION)
        texts[files.LowestTargetsPath()] = LowestTargets(files, replaced);
    TableText table(TABLE_VERSION);
    for (const auto& [level, entry] : logbook.Entries()) {
        const LevelConfigData& row = entry.row;
        // The table calls the effort a category.
        table.Add(level, row.StarOneScore, row.StarTwoScore, row.StarThreeScore, row.AverageBalls,
                  int(entry.effort), row.Balls - row.AverageBalls, row.SquirrelBirds, row.Balls);
    }
    // The rows above play levels 1001 to 4000 again; whole thousands keep the bosses in their places.
    for (int level = LEVELS + 1; level <= TABLE_ROWS; ++level)
        table.Add(level, level - (level <= 7000 ? 3000 : 6000), 0, 0);
    texts[files.TablePath()] = table.text;
    return texts;
}

} // namespace orbrush::levels
