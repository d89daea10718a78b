/*
 * Checks how the table is derived from the logbook and how levels change places without their
 * files falling out of step. Logbook entries pass through TableFiles, and ReplaceFiles puts the
 * result in place. The shuffle tests mark each level's row and grid with its number, so that its
 * origin can be read after a move. They also cover a shuffle that can't begin and one that was
 * interrupted.
 */
#include "tools/levels/table.h"

#include "engine/base/project_folder.h"
#include "tests/support/temporary_folder.h"
#include "tools/levels/exchange.h"
#include "tools/levels/files.h"
#include "tools/levels/shuffle.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace orbrush::levels {
namespace {

TEST(LevelTable, KeepsTheLowestTargetsOfWhatPlayersHave) {
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder / "MapData");
    const LevelFiles files(folder.Path());
    // The columns' line is cut down to one name, yet the rows are read in full.
    const auto write = [](const std::string& path, int version, const std::string& row) {
        WriteFile(path, "version," + std::to_string(version) + "\nLevel\n" + row + "\n");
    };
    write(files.LowestTargetsPath(), 1, "1,100,250,300,0,0,0,0");
    // The older version marks these targets as ones that players have. Column by column the lower
    // one wins: 100 of 100 and 120, 200 of 250 and 200, 290 of 300 and 290.
    write(files.TablePath(), TABLE_VERSION - 1, "1,120,200,290,8,1,2,3");
    Logbook logbook(folder / "logbook.csv");
    for (int third : {500, 90}) { // the second drawing replaces one that no player has seen
        LogEntry entry;
        entry.row = {1, 3, 12, 8, 50, 80, third};
        logbook.Add(1, entry);
        // The first round raises the table to TABLE_VERSION. In the second its targets 50, 80 and
        // 500 therefore don't count as known to players, and the lowest ones stay at 100, 200 and
        // 290.
        ReplaceFiles(TableFiles(files, logbook));
    }
    EXPECT_EQ(files.ReadTable().Version, TABLE_VERSION);
    EXPECT_EQ(files.ReadTable().Data.at(1), (LevelConfigData{1, 3, 12, 8, 50, 80, 90}));
    EXPECT_EQ(files.ReadLowestTargets().Data.at(1), (LevelConfigData{1, 0, 0, 0, 100, 200, 290}));
}

// Levels 81 to 110 in three batches of ten. The folder comes first, as files and options take
// their paths from it.
struct LevelShuffle : testing::Test {
    const TemporaryFolder folder;
    const LevelFiles files{folder.Path()};
    Options options{
        .words = {"shuffle", "81", "110"}, .batch = 10, .resources = folder.Path(), .sources = folder.Path()};

    void SetUp() override {
        std::filesystem::create_directories(folder / "MapData/Levels");
        std::filesystem::create_directory_symlink(ProjectFolder() + "/tools/levels/by_hand",
                                                  folder / "by_hand");
        Logbook logbook(folder / "logbook.csv");
        for (int level = 81; level <= 110; ++level) {
            LogEntry entry{.idea = "two ropes"};
            // The fourth value is AverageBalls. Equal to the level, it tells after a shuffle which
            // level the row came from.
            entry.row = {level, 0, level + 5, level, 100, 200, 300};
            logbook.Add(level, entry);
            WriteFile(files.GridPath(level), GridOf(level));
        }
        ReplaceFiles(TableFiles(files, logbook));
    }
    /// That many bubbles, so that each can be told from all others.
    static std::string GridOf(int level) {
        std::string grid;
        for (int i = 0; i < level; ++i)
            grid += "0,1,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0\n";
        return grid;
    }
};

TEST_F(LevelShuffle, MovesRowsAndGridsTogetherWithinTheirBatch) {
    const std::map<int, int> plan = ShuffleLevels(options, false);
    EXPECT_GT(plan.size(), 15u);
    EXPECT_EQ(ReadFile(files.GridPath(81)), GridOf(81)) << "only a plan";
    // The same options must give the same plan again, or the plan shown beforehand would not be
    // the one carried out.
    EXPECT_EQ(ShuffleLevels(options, true), plan);
    const LevelConfigFileData table = files.ReadTable();
    const Logbook logbook(folder / "logbook.csv");
    for (int level = 81; level <= 110; ++level) {
        // A level that the plan leaves out keeps its own row and grid.
        const int source = plan.contains(level) ? plan.at(level) : level;
        // Batches end at full tens: 81 to 90 give 8, 91 to 100 give 9, and 101 to 110 give 10.
        EXPECT_EQ((source - 1) / 10, (level - 1) / 10);
        EXPECT_EQ(ReadFile(files.GridPath(level)), GridOf(source)) << level;
        EXPECT_EQ(table.Data.at(level).AverageBalls, source);
        EXPECT_EQ(logbook.Entries().at(level).row.AverageBalls, source);
    }
    EXPECT_FALSE(plan.contains(100)) << "the dragon stays";
}

TEST_F(LevelShuffle, ChangesNothingWhenAnythingIsMissing) {
    const std::string logbook = ReadFile(folder / "logbook.csv");
    // 109 lies in the last batch, so a shuffle that wrote batch by batch would have changed 81
    // before it noticed.
    std::filesystem::remove(files.GridPath(109));
    EXPECT_THROW(ShuffleLevels(options, true), std::runtime_error);
    EXPECT_EQ(ReadFile(files.GridPath(81)), GridOf(81));
    EXPECT_EQ(ReadFile(folder / "logbook.csv"), logbook);
}

TEST_F(LevelShuffle, EndsWhatAKilledOneHasBegun) {
    const std::string taken = files.GridPath(81), waiting = files.GridPath(82),
                      plan = options.sources + "/unfinished_shuffle.txt";
    WriteFile(waiting + ".new", GridOf(81));
    // Without a plan file the exchange never got as far as replacing anything, so the old grid has
    // to stay. The .new file is left lying, for the second half of the test uses it without
    // writing it again.
    FinishExchange(options);
    EXPECT_EQ(ReadFile(waiting), GridOf(82)) << "killed while it wrote: not all of it is there";
    // With the plan there, the .new files are complete and must be put in place. 81 has none, as
    // if it had been replaced before the end came, and must be passed over without an error.
    WriteFile(plan, taken + "\n" + waiting + "\n");
    FinishExchange(options);
    EXPECT_EQ(ReadFile(taken), GridOf(81));
    EXPECT_EQ(ReadFile(waiting), GridOf(81));
    EXPECT_FALSE(std::filesystem::exists(plan));
}

} // namespace
} // namespace orbrush::levels
