#include "game/progress/global_data.h"
#include "game/progress/map_data.h"
#include "game/progress/skill.h"
#include "game/services/config/user_device_manager.h"
#include "tests/support/game_fixture.h"

using namespace orbrush;

TEST(LevelData, GridsAreReadMirroredFromBelow) {
    // The lowest row is full and empty at its left end: the 1 at position 19 tells so.
    MapData map;
    ASSERT_TRUE(map.LoadData(
        "7000,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,2,1,0\r\n\r\n0,301,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,5,0\n",
        "grid"));
    EXPECT_FALSE(map.isStartWithLeft);
    std::vector<MapData::Entry> expected = {{0, 0, 5}, {9, 0, 301}, {1, -1, 2}, {10, -1, 7000}};
    EXPECT_EQ(map.BubbleData, expected);
    EXPECT_EQ(map.CountSquirrel(), 1);
}

TEST(LevelData, WhatCantBeReadIsNamedWithFileAndLine) {
    MapData map;
    std::vector<std::string> faults;
    map.LoadData("1 2 x 4\n\n-1 3\n", "grid.csv", &faults);
    ASSERT_EQ(faults.size(), 2u);
    EXPECT_NE(faults[0].find("grid.csv:1: \"x\""), std::string::npos);
    EXPECT_NE(faults[1].find("grid.csv:3: \"-1\""), std::string::npos);
    for (const MapData::Entry& entry : map.BubbleData)
        EXPECT_GT(entry.id, 0);

    LevelConfigFileData table =
        ParseLevelConfig("version,4\nLevel,...\n1,10,20,30,8,1,2,3,10,0\n2,10, 20,30,8,1,2,3\n3,1,2\n"
                         "4,1,2,3,2147483647,1,2,3\n",
                         "table.csv");
    EXPECT_EQ(table.Version, 4);
    EXPECT_EQ(table.Data.size(), 1u);
    EXPECT_EQ(table.Data[1], (LevelConfigData{1, 3, 10, 8, 10, 20, 30}));
    ASSERT_EQ(table.faults.size(), 3u);
    EXPECT_EQ(table.faults[0].rfind("table.csv:4: the star two score", 0), 0u);
    EXPECT_EQ(table.faults[1].rfind("table.csv:5: the row has 3 fields", 0), 0u);
    EXPECT_EQ(table.faults[2].rfind("table.csv:6: the average shots", 0), 0u);
}

TEST(LevelData, WhatIsNoneIsToldInAFewWords) {
    LogCatcher log;
    std::string page;
    for (int line = 0; line < 1000; ++line)
        page += "<p>No table</p>\n";
    EXPECT_EQ(ParseLevelConfig(page, "page").faults.size(), 1000u);
    EXPECT_TRUE(log.Saw("page:1: "));
    EXPECT_FALSE(log.Saw("page:100: "));
    MapData().LoadData(page, "grid");
    EXPECT_TRUE(log.Saw("grid:1: "));
    EXPECT_FALSE(log.Saw("grid:100: "));
}

TEST(LevelData, GridsSurviveWriting) {
    Random random(3);
    for (int rows = 1; rows < 12; ++rows) {
        std::vector<std::vector<int>> drawn(static_cast<size_t>(rows));
        size_t filled = 0;
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < (y % 2 ? 11 : 10); ++x)
                filled += (drawn[size_t(y)].emplace_back(random.Range(0, 2) * (x + 1) * 100 + 0) != 0);
        MapData map;
        map.LoadData(WriteGrid(drawn), "written");
        ASSERT_EQ(map.BubbleData.size(), filled) << rows;
        for (auto [x, y, id] : map.BubbleData)
            EXPECT_EQ(drawn[size_t(-y)][size_t(x)], id);
    }
}

TEST(LevelData, ShuffledColorsKeepTheirContents) {
    MapData map;
    map.LoadData("0,3003,0,4101,0,13,0,132,0,201,0,2,0,1,0,2,0,1,0,1,0", "grid");
    std::vector<MapData::Entry> before = map.BubbleData;
    Random random(2);
    map.ShuffleColors(random);
    auto now = [&](size_t i) { return map.BubbleData[i].id; };
    int one = now(0), two = now(2);
    EXPECT_NE(one, two);
    EXPECT_EQ(now(1), one);
    EXPECT_EQ(now(5), two * 100 + 1);
    EXPECT_EQ(now(6), one * 100 + 30 + two); // both colours of a double bubble
    EXPECT_EQ(now(7), 13);
    EXPECT_EQ(now(8), 4101);
    EXPECT_EQ(now(9) / 1000, 3);
}

TEST_F(GameTest, LevelNumbersAboveTheLastLevelRepeat) {
    EXPECT_EQ(GlobalData::GetMaxSupportedLevel(10000), 10000);
    EXPECT_EQ(GlobalData::GetMaxSupportedLevel(10001), 2001);
    EXPECT_EQ(GlobalData::GetMaxSupportedLevel(18000), 2000);
    ConfigDownloader::Instance();
    ZibasAPIUserDeviceManager::Instance()->lastFetchConfig.emplace().LevelMapFix = {{12, 15000}, {13, 0}};
    EXPECT_EQ(GlobalData::GetMaxSupportedLevel(12), 7000);
    EXPECT_EQ(GlobalData::GetMaxSupportedLevel(13), 13) << "there is no such level";

    GlobalData::LevelConfigDataMap() = {{37, {37, 2, 18, 14, 1, 2, 3}}, {4037, {4037, 0, 0, 0, 37, 0, 0}}};
    EXPECT_EQ(GlobalData::GetLevelConfig(4037)->Level, 37);
    EXPECT_EQ(GlobalData::GetLevelConfig(9000037)->Level, 37);
    GlobalData::Level() = 4037;
    EXPECT_EQ(GlobalData::GetCurrentLevelMapped(true), 37);

    EXPECT_TRUE(GlobalData::IsDragonLevel(48) && GlobalData::IsDragonMiniBossLevel(150));
    EXPECT_FALSE(GlobalData::IsDragonMiniBossLevel(100) || GlobalData::IsDragonLevel(25));
    EXPECT_EQ(GlobalData::ISO_MAP().size(), 252u);
}

TEST(LevelData, OnlyANewerDownloadCountsAndTakesNoLevelAway) {
    LevelConfigFileData builtIn =
        ParseLevelConfig("version,3\n1,1,2,3,8,1,2,3\n2,1,2,3,8,1,2,3\n", "built in");
    EXPECT_EQ(ChooseLevelConfig(builtIn, "version,3\n1,9,9,9,9,9,9,9\n").Data[1].StarOneScore, 1);
    EXPECT_EQ(ChooseLevelConfig(builtIn, "version,4\n1,9,9,9,0,9,0,9\n").Data[1].Balls, 10)
        << "nor its shots";
    LevelConfigFileData chosen = ChooseLevelConfig(builtIn, "version,4\n1,9,9,9,9,9,9,9\n2,1,");
    EXPECT_EQ(chosen.Version, 4);
    EXPECT_EQ(chosen.Data[1].StarOneScore, 9);
    EXPECT_EQ(chosen.Data[2].StarOneScore, 1);
}

TEST(LevelData, PointsTakeTheirLastRowsForHighCounts) {
    PointRules rules;
    ASSERT_TRUE(rules.Parse("0 1 10 100\n0 2 20 200\n0 3 30 300\n", "points"));
    EXPECT_EQ(rules.Combo(40), 3);
    EXPECT_EQ(rules.Drop(40), 20);
    EXPECT_EQ(rules.WinShot(40), 200);
    EXPECT_EQ(rules.WinShot(0), 100);
}

TEST(LevelData, SkillChangesTheShots) {
    EXPECT_EQ(CalculateSkill(5, 24, 20), -2);
    EXPECT_EQ(CalculateSkill(5, 17, 20), 2);
    EXPECT_EQ(CalculateSkill(5, 20, 20), 0);
    EXPECT_EQ(GetPastSkillScore({{1, -4}, {2, 2}}, 3), 0);
    Random random(1);
    EXPECT_EQ(GetBallsForSkill(-10, 25, 20, random), 10);
    EXPECT_EQ(GetBallsForSkill(10, 25, 20, random), -7);
}
