#include "tools/levels/table.h"

#include "tools/levels/files.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace orbrush::levels {
namespace {

TEST(LevelTable, KeepsTheLowestTargetsOfWhatPlayersHave) {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "level_table";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "MapData");
    const LevelFiles files(folder);
    const auto write = [](const std::string& path, int version, const std::string& row) {
        WriteFile(path, "version," + std::to_string(version) + "\nLevel\n" + row + "\n");
    };
    write(files.LowestTargetsPath(), 1, "1,100,250,300,0,0,0,0");
    write(files.TablePath(), TABLE_VERSION - 1, "1,120,200,290,8,1,2,3");
    Logbook logbook(folder / "logbook.csv");
    for (int third : {500, 90}) { // the second drawing replaces one that no player has seen
        LogEntry entry;
        entry.row = {1, 3, 12, 8, 50, 80, third};
        logbook.Add(1, entry);
        WriteTable(files, logbook);
    }
    EXPECT_EQ(files.ReadTable().Version, TABLE_VERSION);
    EXPECT_EQ(files.ReadTable().Data.at(1), (LevelConfigData{1, 3, 12, 8, 50, 80, 90}));
    EXPECT_EQ(files.ReadLowestTargets().Data.at(1), (LevelConfigData{1, 0, 0, 0, 100, 200, 290}));
}

} // namespace
} // namespace orbrush::levels
