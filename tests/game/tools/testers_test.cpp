#include "engine/store/obscured_store.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/time_scalor.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/spare/core/spare_extensions.h"
#include "game/tools/enable_tester_button.h"
#include "game/tools/tester_clock.h"
#include "game/tools/tester_languages.h"
#include "game/tools/tester_levels.h"
#include "game/tools/tester_speed.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class Testers : public GameTest {
protected:
    Object& tool = OpenScene().Add("Testers");
    Object& console = tool.AddChild("Console");
    PointerData finger;

    Testers() {
        console.SetActive(false);
        tool.Add<ZibTesterTool>().debugConsole = &console;
        ConfigDownloader::Instance();
    }
    void SetRight(bool isTester) {
        ZibasAPIUserDeviceManager::Instance()->lastFetchConfig.emplace().IsTester = isTester;
    }
    void GiveRight() { SetRight(true); }
    void TakeRight() { SetRight(false); }
    void BecomeTester() {
        GiveRight();
        ZibTesterTool::Instance()->TogglePlayerAsTester();
    }
};

TEST_F(Testers, AreThoseWhoMayAndHoldTheHiddenButton) {
    EnableTesterBtn& button = tool.Add<EnableTesterBtn>();
    const auto hold = [&](double seconds) {
        button.OnPointerDown(finger);
        StepSeconds(seconds);
        button.OnPointerUp(finger);
        Step();
        return ZibTesterTool::isTester();
    };
    EXPECT_FALSE(hold(4)) << "without the right";
    ConfigDownloader::ConfigUpdated();
    EXPECT_FALSE(ZibTesterTool::isTester()) << "the service says no";
    EXPECT_FALSE(hold(4));
    GiveRight();
    ConfigDownloader::ConfigUpdated();
    EXPECT_TRUE(ZibTesterTool::isTester()) << "the service says yes";
    EXPECT_FALSE(hold(4));
    EXPECT_FALSE(hold(2));
    EXPECT_TRUE(hold(4));
    EXPECT_TRUE(console.IsActive());
    EXPECT_FALSE(hold(4));
    EXPECT_TRUE(hold(4));
    TakeRight();
    Step();
    EXPECT_FALSE(ZibTesterTool::isTester());
    EXPECT_FALSE(console.IsActive());
    GiveRight();
    Step();
    EXPECT_TRUE(console.IsActive()) << "who was a tester still is one";
    TakeRight();
    EXPECT_FALSE(hold(4));
    GiveRight();
    ConfigDownloader::ConfigUpdated();
    Step();
    EXPECT_TRUE(ZibTesterTool::isTester()) << "the answer alone has brought it back";
}

TEST_F(Testers, CanAlsoChooseTheirLanguagesInOrder) {
    tool.Add<TesterLanguages>();
    GiveRight();
    Step();
    const auto choose = [](std::initializer_list<const char*> codes) {
        for (const char* code : codes)
            TextStrings::Instance()->Initialize(code);
        return ZibTesterTool::isTester();
    };
    EXPECT_FALSE(choose({"FI", "TR", "EN", "IN"})) << "English begins anew";
    EXPECT_TRUE(choose({"DE", "FI", "TR", "IN"}));
}

TEST_F(Testers, TravelInTimeUntilTheRightEnds) {
    console.Add<TesterClock>();
    BecomeTester();
    TesterClock::GoTo(DateTime::Of(2026, 12, 24, 18));
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString(), "2026-05-04T10:00:00") << "not under way yet";
    TesterClock::Travel(true);
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString(), "2026-12-24T18:00:00");
    TesterClock::Jump(TimeSpan::FromDays(7));
    StepSeconds(3.5);
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString(), "2026-12-31T18:00:03");
    EXPECT_EQ(EnhancedDebugTool::localTimeEvent(), 7 * 86400);
    EXPECT_EQ(EnhancedDebugTool::localTimeEvent(), 0);
    EXPECT_TRUE(SpareExtensions::IsDayDifference(startsAt, 200));
    TakeRight();
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString().substr(0, 10), "2026-05-04");
    EXPECT_FALSE(SpareExtensions::IsDayDifference(startsAt, 1));
    EnhancedDebugTool::Now().TEST_DAY_DIFFERENCE = true;
    EXPECT_TRUE(SpareExtensions::IsDayDifference(startsAt, 1));
}

TEST_F(Testers, HavePlayedOnTheDaysOfTheirTravelUntilItEnds) {
    LocalAnalytics::Data& record = LocalAnalytics::Instance()->LocalData;
    console.Add<TesterClock>();
    BecomeTester();
    record.NumUniqueDays = 3;
    TesterClock::SetTimeNow();
    TesterClock::Travel(true);
    TesterClock::Jump(TimeSpan::FromDays(30));
    ZibUnbiasedTime::Now();
    StepSeconds(3);
    EXPECT_EQ(record.NumUniqueDays, 30);
    TakeRight();
    StepSeconds(3);
    EXPECT_EQ(record.NumUniqueDays, 3);
}

TEST_F(Testers, MoveThroughTheLevels) {
    TesterLevels& levels = console.Add<TesterLevels>();
    BecomeTester();
    const auto newest = [] { return LevelPlayerPrefs::GetMaxUnlockedLevel(); };
    LevelPlayerPrefs::SetMaxUnlockedLevel(100);
    levels.Unlock(10);
    EXPECT_EQ(newest(), 110);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(99), 0);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(110), 100);
    levels.Lock(5);
    EXPECT_EQ(newest(), 104);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(105), 0);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(104), 100);
    levels.Lock(500);
    EXPECT_EQ(newest(), 1);
    LevelPlayerPrefs::SetMaxUnlockedLevel(49995);
    levels.Unlock(10);
    EXPECT_EQ(newest(), 50000);
}

TEST_F(Testers, SetTheGamesSpeed) {
    TesterSpeed& speed = console.Add<TesterSpeed>();
    BecomeTester();
    Step();
    const auto tap = [&](double later) {
        StepSeconds(later);
        speed.SpeedX();
        return app->clock.timeScale;
    };
    EXPECT_EQ(tap(1), 2);
    EXPECT_EQ(tap(0.05), 2) << "no tap, but a trembling finger";
    EXPECT_EQ(tap(1), 4);
    app->clock.timeScale = 1; // as scenes do
    Step();
    EXPECT_EQ(app->clock.timeScale, 4);
    speed.Set(1);
    EXPECT_EQ(app->clock.timeScale, 1);
    std::vector<int> speeds;
    for (int i = 0; i < 5; ++i) {
        speed.OnSpeedUPClicked();
        speeds.push_back(speed.GameSpeed());
    }
    EXPECT_EQ(speeds, (std::vector<int>{2, 4, 8, 16, 1}));
    speed.Set(8);
    TimeScalor::Instance()->StopTime();
    TakeRight();
    Step();
    EXPECT_EQ(app->clock.timeScale, 0) << "the pause goes on";
    TimeScalor::Instance()->StartTime();
    EXPECT_EQ(app->clock.timeScale, 1) << "players have no such speed";
    EXPECT_EQ(EnhancedDebugTool::Now().SpeedMultiplier, 1);
}

} // namespace
} // namespace orbrush
