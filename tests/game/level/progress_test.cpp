#include "engine/base/text.h"
#include "engine/store/obscured_store.h"
#include "game/economy/boost_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/pending_win.h"
#include "game/level/level_play_monitor.h"
#include "game/level/level_start.h"
#include "game/progress/bonus_awards.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/levels_config_downloader.h"
#include "game/progress/skill_profiler.h"
#include "game/services/fire.h"
#include "game/spare/progress/difficulty_profiling.h"
#include "platform/remote_config/remote_config.h"
#include "tests/support/game_fixture.h"

#include <filesystem>
#include <fstream>

namespace orbrush {
namespace {

/// Every level gives its stars at 1000, 2000 and 3000 points and has 20 shots, of which winners use 20.
class Progress : public GameTest {
protected:
    Progress() {
        LoadTable(1000, 2000, 3000);
        GlobalData::PointsDataLoaded({});
        LevelPlayerPrefs::Instance();
    }
    static void LoadTable(int star1, int star2, int star3) {
        std::map<int, LevelConfigData> table;
        for (int level = 1; level <= GlobalData::MAX_SUPPORTED_LEVELS; ++level)
            table[level] = {level, 0, 20, 20, star1, star2, star3};
        GlobalData::LevelDataLoaded(std::move(table));
    }
    /// From the next start on players have had another one before, with such a row for three levels.
    void UseEarlierTable(const TemporaryFolder& folder, const LevelConfigData& row) {
        for (auto& entry : std::filesystem::directory_iterator(resources))
            if (entry.path().filename() != "MapData")
                std::filesystem::create_symlink(entry.path(), folder / entry.path().filename());
        std::filesystem::create_directory(folder / "MapData");
        resources = folder.Path();
        std::ofstream table(LevelFiles(resources).LowestTargetsPath());
        table << "version,1\nLevel\n";
        for (int level = row.Level; level < row.Level + 3; ++level)
            table << level << ',' << row.StarOneScore << ',' << row.StarTwoScore << ',' << row.StarThreeScore
                  << ",0,0,0,0\n";
    }
    void Leave() {
        app->SetInBackground(true);
        app->SetInBackground(false);
    }
};

TEST_F(Progress, StarsFollowFromTheBestScoreOfOpenLevels) {
    LevelPlayerPrefs::SetUnlock(7);
    for (auto [score, stars] : {std::pair{999, 0}, {1000, 1}, {2999, 2}, {3000, 3}})
        EXPECT_EQ(LevelPlayerPrefs::GetStar(7, score), stars) << score;
    EXPECT_EQ(LevelPlayerPrefs::GetStar(8, 3000), 0);

    LevelPlayerPrefs::SetScore(7, 2500);
    LevelPlayerPrefs::SetScore(7, 1500);
    LevelPlayerPrefs::SetGoldPinStatus(7, 2);
    Restart();
    LevelPlayerPrefs::Instance();
    EXPECT_EQ(LevelPlayerPrefs::GetScore(7), 2500);
    EXPECT_EQ(LevelPlayerPrefs::GetGoldPinStatus(7), 2);
    EXPECT_EQ(LevelPlayerPrefs::GetGoldPinStatus(8), -1);
}

TEST_F(Progress, NoNewTableTakesStarsAway) {
    constexpr int twoStars = 620, threeStars = 800;
    const TemporaryFolder folder;
    UseEarlierTable(folder, {12, 0, 0, 0, 380, twoStars, threeStars});
    LevelPlayerPrefs::SetUnlock(40);
    LevelPlayerPrefs::SetScore(30, 3000);
    LevelPlayerPrefs::SetScore(14, 10); // no star, on this device
    // A score of level 12 from before stars were kept.
    App().obscuredStore->SetText(LevelPlayerPrefs::PP_LEVEL_SCORE_MAP,
                                 "{\"12\":" + std::to_string(twoStars) + ",\"14\":10,\"30\":3000}");
    PendingWin::Store({.level = 15, .score = 10, .stars = 3}); // the game is killed during the victory
    for (int start = 0; start < 2; ++start) {
        Restart();
        LevelPlayerPrefs::Instance();
        if (start == 0) // another device sends its scores before there is a table, and after
            LevelPlayerPrefs::TakeOverScore(14, threeStars);
        PendingWin::Complete();
        LoadTable(8000, 8500, 9000);
        LevelPlayerPrefs::TakeOverScore(13, twoStars);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(12), 2);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(13), 2);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(14), 3);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(15), 3);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(30), 3);
        EXPECT_EQ(LevelPlayerPrefs::GetStar(30, 3000), 0) << "what a game is worth today";
        EXPECT_EQ(LevelPlayerPrefs::GetStar(31), 0);
        LevelPlayerPrefs::SetScore(12, twoStars + 1); // a better game, but no star by the new table
    }
}

TEST_F(Progress, ScoresThatWaitToBeSavedOutliveABreak) {
    LevelPlayerPrefs::SetScore(3, 700);
    LevelPlayerPrefs::SetScore(3, 900, false);
    Leave();
    EXPECT_EQ(LevelPlayerPrefs::GetScore(3), 900);
    Restart();
    LevelPlayerPrefs::Instance();
    EXPECT_EQ(LevelPlayerPrefs::GetScore(3), 900);
}

TEST_F(Progress, TheTotalOfStarsCatchesUpWithEveryChange) {
    LevelPlayerPrefs::SetUnlock(450);
    for (int level = 1; level <= 450; ++level)
        LevelPlayerPrefs::SetScore(level, 2000, false);
    int told = 0;
    LevelPlayerPrefs::TotalStarsUpdate.Add([&] { ++told; });
    EXPECT_EQ(LevelPlayerPrefs::GetTotalStars(), 0) << "the last count, until there is a new one";
    Step();
    LevelPlayerPrefs::SetScore(1, 3000); // while it counts, past that level
    Step(10);
    EXPECT_EQ(LevelPlayerPrefs::GetTotalStars(), 901);
    EXPECT_EQ(told, 2);
}

TEST_F(Progress, LevelsOpenAndStreaksGrow) {
    EXPECT_TRUE(LevelPlayerPrefs::SetUnlock(9));
    EXPECT_FALSE(LevelPlayerPrefs::SetUnlock(5));
    LevelPlayerPrefs::DeleteUnlock(10);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 9);
    LevelPlayerPrefs::DeleteUnlock(8);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 7);
    LevelPlayerPrefs::SetMaxUnlockedLevel(50002);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 7);

    for (int i = 0; i < 3; ++i)
        LevelPlayerPrefs::SetCurrentWinStreak();
    LevelPlayerPrefs::SetCurrentWinStreakToZero();
    LevelPlayerPrefs::SetCurrentWinStreak();
    EXPECT_EQ(LevelPlayerPrefs::GetCurrentWinStreak(), 1);
    EXPECT_EQ(LevelPlayerPrefs::GetHighestWinStreak(), 3);
}

TEST_F(Progress, StuckPlayersGetMoreShots) {
    struct Rung {
        int playCount, at2, at3, at4, at5;
    };
    for (Rung r : {Rung{1, 0, 0, 0, 0},
                   {2, 4, 0, 0, 0},
                   {4, 8, 4, 5, 0},
                   {5, 8, 8, 5, 5},
                   {8, 12, 12, 10, 5},
                   {13, 28, 28, 15, 10},
                   {19, 52, 52, 25, 25},
                   {25, 60, 60, 35, 35},
                   {50, 80, 80, 55, 55}}) {
        EXPECT_EQ(BonusAwards::Award4At2(r.playCount), r.at2) << r.playCount;
        EXPECT_EQ(BonusAwards::Award4At3(r.playCount), r.at3) << r.playCount;
        EXPECT_EQ(BonusAwards::Award5At4(r.playCount), r.at4) << r.playCount;
        EXPECT_EQ(BonusAwards::Award5At5(r.playCount), r.at5) << r.playCount;
    }
    LevelUpMonitor& monitor = *LevelUpMonitor::Instance();
    for (int start = 1; start <= 3; ++start) {
        EXPECT_FALSE(monitor.CheckLevelUpPopup(20));
        monitor.LevelStarted(20);
        monitor.TryCounts();
        monitor.TryCounts(); // each further shot
    }
    EXPECT_TRUE(monitor.CheckLevelUpPopup(20));
    EXPECT_EQ(monitor.GetExtraBalls(20), 4);

    monitor.LevelStarted(20);
    EXPECT_EQ(monitor.GetPlayCount(20), 4);
    monitor.LevelLeft();
    EXPECT_EQ(monitor.GetPlayCount(20), 3) << "it was only looked at";
    monitor.LevelStarted(20);
    Restart();
    EXPECT_EQ(LevelUpMonitor::Instance()->GetPlayCount(20), 3);
}

TEST_F(Progress, TheSkillOfThePastDecidesOnceForEachLevel) {
    ZibSkillProfiler& profiler = *ZibSkillProfiler::Instance();
    for (int level = 1; level <= 4; ++level)
        profiler.ReportLevelCompleted(level, 40);
    EXPECT_EQ(profiler.GetExtraSkillBalls(6), 0) << "too little is known";
    profiler.ReportLevelCompleted(5, 40);
    const int help = profiler.GetExtraSkillBalls(6);
    EXPECT_EQ(help, 10) << "half of its shots at most";
    for (int level = 1; level <= 5; ++level)
        profiler.ReportLevelCompleted(level, 8);
    EXPECT_EQ(profiler.GetExtraSkillBalls(6), help);
    EXPECT_LT(profiler.GetExtraSkillBalls(7), 0);
    app->obscuredStore->Kill();
    Restart();
    EXPECT_EQ(ZibSkillProfiler::Instance()->GetExtraSkillBalls(6), help);
}

TEST_F(Progress, ALevelIsReportedWithItsShots) {
    LevelPlayMonitor& monitor = *LevelPlayMonitor::Instance();
    LevelReport report;
    monitor.Finished.Add([&](const LevelReport& each) { report = each; });
    monitor.LevelStarted(1, 1, 20, "Gameplay");
    for (int i = 0; i < 10; ++i)
        monitor.BallShooted();
    monitor.BoostUsed(BoostType::Bomb);
    monitor.BoostUsed(BoostType::Snake);
    monitor.BoostUsed(BoostType::Sheild);
    StepSeconds(3);
    monitor.LevelFinished(true, true, 2100);
    EXPECT_EQ(report.balls, 17);
    EXPECT_EQ(report.resultValue, "LevelUp");
    EXPECT_EQ(report.stars, 2);
    EXPECT_NEAR(report.duration, 3, 0.05);
    monitor.LevelFinished(false, true, 0);
    EXPECT_EQ(report.resultValue, "Lose");
}

TEST_F(Progress, ABoosterComesFreeOnceWithTheLevelThatOpensIt) {
    int level = 0;
    BoostType boost{};
    for (auto& [kind, opensAt] : UnlockManager::Instance()->boostUnlockMap)
        if (kind == BoostType::Bomb)
            boost = kind, level = opensAt;
    ASSERT_GT(level, 1);
    LevelPlayerPrefs::SetUnlock(level);
    GlobalData::Level() = level;
    const int before = BoostManager::Instance()->GetBoostCount(boost);
    for (int loss = 0; loss < 3; ++loss)
        LevelPlayMonitor::Instance()->LevelFinished(false, false, 0);
    EXPECT_EQ(BoostManager::Instance()->GetBoostCount(boost), before + BoostManager::FREE_INGAME_BOOST_COUNT);
}

TEST_F(Progress, ANewerLevelTableIsFetchedAndUsed) {
    LevelsConfigDownloader& downloader = *LevelsConfigDownloader::Instance();
    downloader.FileDownloaded("version,1000000\nLevel,...\n1,10,20,30,5,1,2,0,7,0\n");
    EXPECT_EQ(GlobalData::GetLevelConfig(1)->Balls, 7);
    EXPECT_EQ(downloader.levelConfigVersion, 1000000);
    downloader.FileDownloaded("<html>Please sign in to our network</html>");
    GlobalData::LoadLevelData(true);
    EXPECT_EQ(downloader.levelConfigVersion, 1000000);
    downloader.DeleteCache();
    GlobalData::LoadLevelData(true);
    EXPECT_NE(downloader.levelConfigVersion, 1000000);
}

TEST_F(Progress, ALevelWithoutAGridIsNotStarted) {
    GlobalData::LevelConfigDataMap()[77].Level = 123456; // whose grid doesn't exist
    EXPECT_EQ(StartLevel({.level = 77}), nullptr);
    EXPECT_TRUE(log.Saw("config_level_data_123456"));
    EXPECT_NE(StartLevel({.level = 1}), nullptr);
}

TEST_F(Progress, TheMakersDecideHowFarALevelsShotsAreChanged) {
    const auto shots = [](int change) {
        return StartLevel({.level = 1, .extraBalls = change})->Get().allottedBubbles;
    };
    EXPECT_EQ(shots(100), 35);
    EXPECT_EQ(shots(-100), 13);

    TemporaryFolder changed;
    for (const auto& entry : std::filesystem::directory_iterator(resources))
        if (entry.path().filename() != "settings")
            std::filesystem::create_symlink(entry.path(), changed / entry.path().filename());
    std::filesystem::copy(resources + "/settings", changed / "settings");
    std::string values = *ReadFile(resources + "/settings/AppConfig.json");
    const std::string usual = "\"MAX_ADD_PERCENT\": 0.75";
    ASSERT_NE(values.find(usual), values.npos);
    changed.Write("settings/AppConfig.json",
                  values.replace(values.find(usual), usual.size(), "\"MAX_ADD_PERCENT\": 0.1"));
    resources = changed.Path();
    Restart();
    const int balls = shots(0);
    EXPECT_EQ(shots(100), balls + balls / 10);
}

TEST_F(Progress, TheHelperAndTheBonusWorldAreSwitchedFromAfar) {
    const auto isHelped = [] { return StartLevel({.level = 1})->board.CAN_HELP_PLAYER; };
    EXPECT_FALSE(isHelped());
    EXPECT_FALSE(GlobalData::IsBonusWorldLevel(100000));
    ZibFire::State() = {true, true};
    app->Service<RemoteConfig>().Activate({{"enable_player_helper", "true"}, {"enable_bonusworld", "true"}});
    EXPECT_TRUE(isHelped());
    EXPECT_TRUE(GlobalData::IsBonusWorldLevel(100000));
    EXPECT_FALSE(GlobalData::IsBonusWorldLevel(99999));
}

TEST(DifficultyProfiling, WeighsLaterLevelsMore) {
    using Profiling = ZibDifficultyProfiling;
    for (auto [used, skill] : {std::pair{20, Profiling::NORMAL},
                               {21, Profiling::WEAK},
                               {22, Profiling::VERY_WEAK},
                               {19, Profiling::STRONG},
                               {18, Profiling::VERY_STRONG}})
        EXPECT_EQ(Profiling::GetCurrentSkill(20, used), skill) << used;
    const Interval easy = ZibLevelsDifficultyConfig::GetStyle(DifficultyCategory::VeryEasy)->GetRange(20);
    EXPECT_EQ(easy.start, 10);
    EXPECT_EQ(easy.end, 19);
}

} // namespace
} // namespace orbrush
