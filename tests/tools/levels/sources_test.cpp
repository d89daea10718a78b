/*
 * Feeds the level tools with faulty input and checks that the complaint names the right place.
 * Several tests write a damaged text into the fixture's folder, run a reader through ErrorOf and
 * search its message for the file, line or word at fault. Others check judgements over whole sets
 * of levels: whether a world shows its mood, and whether new measurements differ from old ones by
 * more than chance. Sound counterparts stand beside many of the damaged inputs, so that a reader
 * which refused everything would fail as well.
 */
#include "tests/support/temporary_folder.h"
#include "tools/levels/checking.h"
#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/moods.h"
#include "tools/levels/parallel.h"
#include "tools/levels/replay.h"
#include "tools/levels/worlds.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace orbrush::levels {
namespace {

/// What people write by hand, or what a stopped run leaves, in a folder of its own.
struct LevelMakerSources : testing::Test {
    const TemporaryFolder own;
    // Copied from own, which therefore has to be declared first.
    const std::string folder = own.Path();

    /// The error that the work ends with.
    template <typename Work> static std::string ErrorOf(Work work) {
        // Success gives a text too, so that a test can expect it with the same comparison. What
        // isn't a std::exception passes through and fails the test.
        try {
            work();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "no error";
    }
    static LogEntry Entry(int level) {
        LogEntry entry{.variant = 2, .idea = "two ropes", .factor = 1.5f};
        entry.row = {level, 3, 14, 9, 500, 1000, 2000};
        return entry;
    }
};

TEST_F(LevelMakerSources, OnlyALastLineThatWasCutOffIsForgotten) {
    const std::string path = folder + "/logbook.csv";
    // Leaves a file with just the columns' names, to which Add then brings one row at a time.
    Logbook(path).Write();
    Logbook book(path);
    book.Add(12, Entry(12));
    const std::string whole = ReadFile(path);
    book.Add(13, Entry(13));
    const std::string both = ReadFile(path);
    // Cuts the line break and the last two characters of row 13, as a run stopped while writing
    // would. Without its line break the row doesn't count, and row 12 must survive.
    WriteFile(path, both.substr(0, both.size() - 3));
    const Logbook read(path);
    ASSERT_EQ(read.Entries().size(), 1u);
    EXPECT_EQ(read.Entries().at(12).row, Entry(12).row);
    EXPECT_EQ(read.Entries().at(12).idea, "two ropes");

    WriteFile(path, whole.substr(whole.find('\n') + 1)); // without the columns' names
    EXPECT_EQ(Logbook(path).Entries().size(), 1u);

    std::string noNumber = whole, noIdea = whole;
    // The replacement is as long as what it replaces, so the columns stay in place and just the
    // factor is unreadable.
    noNumber.replace(noNumber.find(",1.5,"), 5, ",1.x,");
    noIdea.replace(noIdea.find("two ropes"), 9, "two roops");
    for (const std::string& damaged :
         {whole + "700,oops\n", whole + "\n", whole + whole.substr(whole.find("12,"), 30) + "\n",
          whole.substr(0, whole.size() - 1) + ",5\n"}) {
        // Adds a sound row 13 behind the damage, made from row 12 with its number exchanged. The
        // damaged line is then no longer the last one and can't be excused as cut off.
        WriteFile(path, damaged + "13" + whole.substr(whole.find("\n12,") + 3));
        const std::string line = damaged.ends_with(",5\n") ? ":2: " : ":3: ";
        EXPECT_NE(ErrorOf([&] { Logbook{path}; }).find(path + line), std::string::npos) << damaged;
    }
    // Here the damage is in the last row, but its line break is there. A complete line is an error
    // even at the end.
    for (const std::string& damaged : {noNumber, noIdea}) {
        WriteFile(path, damaged);
        EXPECT_NE(ErrorOf([&] { Logbook{path}; }).find(path + ":2: "), std::string::npos) << damaged;
    }
}

TEST_F(LevelMakerSources, AFileThatIsNoLevelIsNamed) {
    // A real copy, not a link: the test adds files to this folder and removes them again.
    std::filesystem::copy("tools/levels/by_hand", folder + "/by_hand",
                          std::filesystem::copy_options::recursive);
    const HandDrawn drawn = ReadHandDrawn(folder);
    EXPECT_EQ(drawn.ideas.at(33), "cut the rope");
    const std::string good = drawn.grids.at(33);
    std::string wrongId = good;
    // Turns one bubble id into 77 and leaves the rest of the grid sound, so that the id alone can
    // be at fault.
    wrongId.replace(wrongId.find_last_of("123456"), 1, "77");
    // In order: no level number, an unknown idea, a level number that is refused, a level already
    // drawn, a wrong id, a cell that is no number, and an empty file.
    for (const auto& [name, text] : std::map<std::string, std::string>{{"notes.txt", "remember the birds"},
                                                                       {"137 two roops.txt", good},
                                                                       {"5000 two ropes.txt", good},
                                                                       {"33 two ropes.txt", good},
                                                                       {"137 two ropes.txt", wrongId},
                                                                       {"138 two ropes.txt", "1,zz\n"},
                                                                       {"139 two ropes.txt", ""}}) {
        const std::string path = folder + "/by_hand/" + name;
        WriteFile(path, text);
        const std::string error = ErrorOf([&] { ReadHandDrawn(folder); });
        // Of two files for one level either may be named.
        EXPECT_NE(error.find(name.starts_with("33 ") ? "level 33 is there twice" : path), std::string::npos)
            << error;
        // The next round would otherwise stop at this file instead of its own.
        std::filesystem::remove(path);
    }
}

TEST_F(LevelMakerSources, TheWorldsComeFromTheSameFolder) {
    WriteFile(folder + "/worlds.csv", "first level,mood,leading idea\n1,doldrums,cut the rope\n");
    EXPECT_EQ(ErrorOf([&] { PlanJourney(folder, 7, {}, {}); }),
              folder + "/worlds.csv:2: there is no mood \"doldrums\"");
}

TEST_F(LevelMakerSources, AWorldShowsItsMood) {
    const std::vector<World> worlds = ReadWorlds("tools/levels");
    constexpr int FIRST = 1369, END = FIRST + WORLD - 1; // a spider's web, led by the guard
    const auto outOfMood = [&](std::vector<std::string> ideas) {
        // Each call starts with an empty logbook, or the second would meet the levels of the
        // first.
        std::filesystem::remove(folder + "/logbook.csv");
        Logbook logbook(folder + "/logbook.csv");
        for (int level = FIRST; level <= END; ++level) {
            LogEntry entry = Entry(level);
            // The last idea is kept for the world's last level, and the others take turns before
            // it. With six ideas the turn is five long: levels 1369 and 1374 both get the first.
            entry.idea = level == END ? ideas.back() : ideas[size_t(level - FIRST) % (ideas.size() - 1)];
            logbook.Add(level, entry);
        }
        return FindOutOfMood(logbook, worlds, {});
    };
    const std::string guard = "the guard", ropes = "two ropes";
    EXPECT_TRUE(outOfMood({guard, "relay", ropes, "cage", "stairs", guard}).empty());
    // The world's last level still has the guard, but none of the levels before it does, and the
    // two ropes are gone as well.
    EXPECT_GE(outOfMood({"relay", "cage", "stairs", "pantry", "the shaft", guard}).size(), 6u);
}

TEST_F(LevelMakerSources, ABrokenGridIsAFaultOfItsLevel) {
    const LevelFiles sound("resources"), files(folder);
    std::filesystem::create_directories(folder + "/MapData/Levels");
    std::string grid = ReadFile(sound.GridPath(33));
    // Spoils one cell of an otherwise real grid. FindFaults has to report it under level 33 rather
    // than end with an exception, which would hide the faults of other levels.
    grid.replace(grid.rfind(",0,"), 3, ",zz,");
    WriteFile(files.GridPath(33), grid);
    Logbook logbook(folder + "/logbook.csv");
    logbook.Add(33, Logbook("tools/levels/logbook.csv").Entries().at(33));
    // The rules for points come from the real resources, since the folder holds nothing but this
    // grid and the logbook.
    const LevelFaults faults = FindFaults({}, files, logbook, ReadPointRules(sound));
    ASSERT_TRUE(faults.count(33));
    EXPECT_NE(faults.at(33).front().find("\"zz\" is no bubble id"), std::string::npos);
}

TEST_F(LevelMakerSources, WhatCantBeAskedForIsNamed) {
    const auto errorOf = [](std::vector<std::string> words) {
        // Imitates what main receives, with the program's name first. The pointers lead into
        // words, which outlives the call that uses them.
        std::vector<char*> arguments;
        for (std::string& word : words)
            arguments.push_back(word.data());
        return ErrorOf([&] {
            const Options options = ReadOptions(int(arguments.size()), arguments.data());
            options.To(); // reads the first level, too
        });
    };
    EXPECT_EQ(errorOf({"levels", "again", "1", "4000", "--threads", "3", "--only", "137,2950"}), "no error");
    // The key is what the message must contain: the refused value where levels are concerned,
    // otherwise the option. 136 is a valid level, but it lies before the first one, 137.
    for (const auto& [wrong, words] : std::map<std::string, std::vector<std::string>>{
             {"\"5001\"", {"levels", "again", "4000", "5001"}},
             {"\"0\"", {"levels", "again", "0", "10"}},
             {"\"abc\"", {"levels", "again", "abc", "10"}},
             {"\"136\"", {"levels", "again", "137", "136"}},
             {"--threads", {"levels", "make", "--threads", "0"}},
             {"--stage", {"levels", "sketch", "--stage", "9"}},
             {"--only", {"levels", "make", "--only", "3,x"}},
             {"--sees", {"levels", "make", "--sees", "3"}},
         })
        EXPECT_NE(errorOf(words).find(wrong), std::string::npos) << errorOf(words);
}

TEST_F(LevelMakerSources, AnErrorInAThreadReachesWhoeverStartedIt) {
    const auto fail = [](int item) {
        if (item == 5)
            throw std::runtime_error("five");
    };
    // An exception that leaves a thread's own function ends the whole program. ErrorOf sees this
    // one just because InParallel throws it again in the calling thread.
    EXPECT_EQ(ErrorOf([&] { InParallel(100, 3, fail); }), "five");
}

TEST_F(LevelMakerSources, ChangedRulesAreToldFromLuck) {
    // Gives 40 levels with the same old measurements, lets change alter the new ones and counts
    // how many are judged outdated.
    const auto outdated = [](auto change) {
        std::vector<Remeasured> levels;
        for (int i = 0; i < 40; ++i) {
            LevelConfigData now = Entry(100 + i).row;
            change(i, now);
            levels.push_back({Entry(100 + i).row, now});
        }
        return FindOutdated(levels).size();
    };
    // Chance goes both ways: the balls differ by -2 to 2 and add up to 0 over the 40 levels, and
    // the scores differ by 300 up or down. No level may be blamed.
    EXPECT_EQ(outdated([](int i, LevelConfigData& now) {
                  now.Balls += i % 5 - 2;
                  now.StarThreeScore += (i % 3 - 1) * 300;
              }),
              0u);
    // One level far off is found alone, without drawing in its 39 neighbours.
    EXPECT_EQ(outdated([](int i, LevelConfigData& now) { now.Balls += i == 7 ? 4 : 0; }), 1u);
    EXPECT_EQ(outdated([](int i, LevelConfigData& now) { now.StarThreeScore /= i == 7 ? 2 : 1; }), 1u);
    // One ball is less than chance allowed above, yet here each level moves the same way. That
    // shift tells of changed rules and makes all 40 outdated; the 100 points below work alike.
    EXPECT_EQ(outdated([](int, LevelConfigData& now) { now.Balls += 1; }), 40u);
    EXPECT_EQ(outdated([](int, LevelConfigData& now) { now.StarThreeScore += 100; }), 40u);
}

} // namespace
} // namespace orbrush::levels
