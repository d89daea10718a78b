#include "engine/store/obscured_store.h"
#include "game/core/version.h"
#include "game/events/love_tale/love_tale_level_kind.h"
#include "game/level/level_play_monitor.h"
#include "game/services/reports/analytics.h"
#include "game/start/start_game.h"
#include "platform/analytics/analytics.h"
#include "platform/attribution/attribution.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"
#include "tests/support/reports.h"

#include <span>

namespace orbrush {
namespace {

/// The whole game with reports, from its home screen on.
class PlayedGame : public LevelScene {
protected:
    PlayedGame() {
        Restart();
        StartToHome(*app);
        WaitFor([] { return ZibFire::IsReady(); });
        Step();
        toldByTheStart = app->Service<Analytics>().Events().size();
    }
    std::span<const AnalyticsEvent> Events() {
        return std::span(app->Service<Analytics>().Events()).subspan(toldByTheStart);
    }
    Ref<Object> Seen(const char* path) {
        const Ref<Object> object = FindObject(path);
        return object && object->IsActiveInTree() ? object : nullptr;
    }
    size_t toldByTheStart = 0;
};

TEST_F(PlayedGame, ALevelTellsItsWholeStory) {
    Start(PLAIN_LEVEL);
    const int balls = Play().Get().remainBubbleShoot; // besides the two in the cannon
    Play().AddMoreBall(-balls);
    while (Play().ShotsLeft() > 0) {
        Rest();
        Down(Towards(33));
        Up(Towards(33));
    }
    ASSERT_TRUE(WaitFor([&] { return Seen("Offer/Card/Pay") && CanPress(*Seen("Offer/Card/Pay")); }));
    const int bubbles = int(Play().board.getBubbleList().size()),
              rows = Play().board.GetNumberOfRemainingRows();
    Tap("Offer/Card/Pay");
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    Play().board.DropEveryThing();
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));

    std::vector<std::string> story;
    AnalyticsEvent end;
    for (const AnalyticsEvent& event : Events())
        if (!event.name.starts_with("ad_")) { // advertisements load whenever they like
            story.push_back(ToText(event, COMMON_FACTS));
            end = event;
        }
    const std::string board = " BoardBalls=" + std::to_string(bubbles) + " BoardRows=" + std::to_string(rows);
    const auto valueOf = [&](const char* name) {
        for (const AnalyticsEvent::Parameter& each : end.parameters)
            if (each.name == name)
                return " " + each.name + "=" + ToText(each.value);
        return std::string();
    };
    EXPECT_EQ(
        story,
        (std::vector<std::string>{
            "screen_view screen_name=\"Game-3\"",
            "level_start level=3 ReportingLevel=\"0003\" ActualLevel=\"0003\" Type=\"Gameplay\" Balls=" +
                std::to_string(balls + 2) + " LevelSet=\"Normal\"",
            R"(Continue_V4 Category="ContinueShow" Name="none" Type="NotSoClose" Coins=40)" + board,
            R"(spend_virtual_currency virtual_currency_name="Gems" Name="Gems" Source="ContinueBuy" Coins=40)"
            R"( value=40 LevelSet="Normal")",
            R"(Continue_V4 Category="ContinuePurchased" Name="none" Type="NotSoClose" Coins=40)" + board,
            R"(level_up level=3 ReportingLevel="0003" ActualLevel="0003" Result="Win" GoldPinRush=1 PlayCount=1)" +
                valueOf("Balls") + valueOf("Score") + valueOf("Stars") + valueOf("Time") +
                R"( CrossPromo="WithCrossPromo" value=0.0 LevelSet="Normal")",
        }));
    const AnalyticsEvent& last = Events().back();
    const std::string common = ToText({"", {last.parameters.end() - COMMON_FACTS, last.parameters.end()}});
    EXPECT_EQ(common, " LevelName=\"0003\" SceneName=\"" + app->world.ActiveScene().name +
                          R"(" DayCount="00001" SessionCount="00000" GameType="Normal" LiveEvent="")"
                          R"( ZibBuildTime=")" +
                          std::string(BUILT_AT) +
                          R"(" ZibAppVersion="4.8" ZibPlatform="A" AdRevenue=0.0)"
                          R"( IapRevenue=0.0 TotalRevenue=0.0 AdCount=0 TotalCoins=60)");
}

TEST_F(PlayedGame, AnEventsLevelIsNoGoalOfItsNumber) {
    PlayedLevel::Open(200, LoveTaleLevelKind::NAME);
    LevelPlayMonitor::Instance()->LevelStarted(200, 200, 20, LoveTaleLevelKind::NAME);
    LevelPlayMonitor::Instance()->LevelFinished(true, false, 4200);
    EXPECT_EQ(ToText(app->Service<Attribution>().Events().back()), R"(level_up levelName="0200" level=200)");
}

TEST_F(PlayedGame, TheHighestLevelStandsForNone) {
    app->obscuredStore->SetInt("MaxUnlockedLevel", 12);
    GlobalData::Level() = 7;
    ZibFirebaseAnalytics::SendEventStartHit("Race");
    EXPECT_NE(ToText(Events().back()).find("LevelName=\"0012\""), std::string::npos);
}

} // namespace
} // namespace orbrush
