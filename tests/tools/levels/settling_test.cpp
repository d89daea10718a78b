/*
 * Builds a small copy of the level sources in a temporary folder, in which chosen levels of two
 * worlds hold each other's rows and grids. The fixture reads from the project's own logbook and
 * grids and writes to the folder alone, noting in a map which of today's levels went where. The
 * test then lets SettleLevels carry out its plan there. It checks that logbook, grid files and
 * table moved together and that each moved level suits the mood of its new world.
 */
#include "tools/levels/settling.h"

#include "engine/base/project_folder.h"
#include "game/progress/level_files.h"
#include "tests/support/temporary_folder.h"
#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/logbook.h"
#include "tools/levels/pieces.h"
#include "tools/levels/table.h"
#include "tools/levels/worlds.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace orbrush::levels {
namespace {

/// Two worlds with some of today's levels, which stand in each other's places.
struct LevelSettling : testing::Test {
    static constexpr int ONE = 1201, OTHER = ONE + 2 * WORLD, MOVED = 2; // the worlds, and levels of each
    const TemporaryFolder folder;
    const LevelFiles files{folder.Path()}, today{"resources"};
    const std::vector<World> worlds = ReadWorlds("tools/levels");
    Options options{.words = {"settle", "11", "4000"}, .resources = folder.Path(), .sources = folder.Path()};
    std::map<int, int> before; // the level that each of them is today

    void SetUp() override {
        // Without the recursive option a copy takes a folder's files but not its subfolders, so
        // Levels has to be created next.
        std::filesystem::copy("resources/MapData", folder / "MapData"); // without the grids
        std::filesystem::create_directories(folder / "MapData/Levels");
        std::filesystem::create_directory_symlink(ProjectFolder() + "/tools/levels/by_hand",
                                                  folder / "by_hand");
        std::filesystem::copy("tools/levels/worlds.csv", folder / "worlds.csv");
        const std::vector<int> one = ShowingTheirMood(ONE), other = ShowingTheirMood(OTHER);
        // The loop indexes both lists by the size of the first, so a shorter second one would be
        // read past its end.
        ASSERT_EQ(one.size(), other.size());
        for (size_t i = 0; i < one.size(); ++i) {
            Put(one[i], other[i]);
            Put(other[i], one[i]);
        }
    }

    /// Levels of one effort that may move, some days apart.
    std::vector<int> ShowingTheirMood(int first) const {
        // Takes the first levels that show their own world's mood and that nothing ties to their
        // place: no feasts, bosses or hand-drawn ones. After 1203 the next candidate is 1208, as
        // it must exceed 1203 + 4.
        const HandDrawn byHand = ReadHandDrawn("tools/levels");
        std::vector<int> levels;
        for (int level = first; level < first + WORLD && int(levels.size()) < MOVED; ++level)
            if (const LogEntry& entry = all.Entries().at(level);
                entry.effort == Effort::MEDIUM && !IsFeast(level) && level % BOSSES != 0 &&
                !byHand.ideas.contains(level) && Shows(MoodOf(level), entry.idea) &&
                (levels.empty() || level > levels.back() + 4))
                levels.push_back(level);
        return levels;
    }
    // Levels count from 1 and worlds from 0, hence the - 1: level WORLD still belongs to world 0,
    // and WORLD + 1 to world 1.
    const Mood& MoodOf(int level) const { return *worlds[size_t(level - 1) / WORLD].mood; }

    // The row carries its own level number, which must follow it to the new place. Sources come
    // from today's files rather than the folder, so a second Put of a pair isn't misled by the
    // first.
    void Put(int level, int source) {
        LogEntry entry = all.Entries().at(source);
        entry.row.Level = level;
        Logbook(folder / "logbook.csv").Add(level, entry);
        WriteFile(files.GridPath(level), ReadFile(today.GridPath(source)));
        before[level] = source;
    }

private:
    const Logbook all{"tools/levels/logbook.csv"};
};

TEST_F(LevelSettling, LetsLevelsMoveIntoTheWorldWhoseMoodTheyShow) {
    // The first multiple of BOSSES above ONE. It is put in its own place and must be missing from
    // the plan, hence the size less one.
    const int boss = (ONE + BOSSES) / BOSSES * BOSSES;
    Put(boss, boss);
    const std::map<int, int> plan = SettleLevels(options, true);
    EXPECT_EQ(plan.size(), before.size() - 1);
    EXPECT_FALSE(plan.contains(boss)) << "the dragon stays";
    const Logbook settled(folder / "logbook.csv");
    for (const auto& [level, source] : plan) {
        const LogEntry& entry = settled.Entries().at(level);
        EXPECT_TRUE(Shows(MoodOf(level), entry.idea)) << level << " shows " << entry.idea;
        // Plan sources are places in the folder, not today's levels, so before.at translates them:
        // if the plan takes place 1203, the grid must be that of the level Put there.
        EXPECT_EQ(ReadFile(files.GridPath(level)), ReadFile(today.GridPath(before.at(source)))) << level;
        EXPECT_EQ(files.ReadTable().Data.at(level), entry.row) << level;
    }
}

} // namespace
} // namespace orbrush::levels
