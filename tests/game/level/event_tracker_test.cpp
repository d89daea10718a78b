#include "game/level/event_tracker.h"

#include "game/events/love_tale/love_tale_handler.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

/// Each level tells the clocks of the events that it counts for, and only of those that run.
TEST_F(GameTest, EventsHearOfTheLevelsThatCountForThem) {
    std::string heard;
    bool isLive = true;
    auto follow = [&](EventTracker::Levels levels, const std::string& name, std::function<bool()> live) {
        EventTracker::Follow(
            levels, {live, [&heard, name] { heard += "+" + name; }, [&heard, name] { heard += "-" + name; }});
    };
    follow(EventTracker::Usual, "race", [&] { return isLive; });
    follow(EventTracker::Usual, "duel", [] { return false; });
    follow(EventTracker::LoveTale, "tale", [] { return true; });
    auto play = [&](int level) {
        GlobalData::Level = level;
        heard.clear();
        LevelPlayMonitor::Instance()->LevelStarted(level, level, 20, "Gameplay");
        LevelPlayMonitor::Instance()->LevelFinished(false, false, 0);
        return heard;
    };
    EXPECT_EQ(play(5), "+race-race");
    isLive = false;
    EXPECT_EQ(play(5), "");
    LoveTaleHandler::Instance()->loveTaleInProgress = true;
    EXPECT_EQ(play(5), "+tale-tale");
    EXPECT_EQ(play(GlobalData::MAX_LEVEL + 1), "");
    GlobalData::Level = 1; // the next test's game begins there
}

} // namespace
} // namespace orbrush
