#include "game/level/event_tracker.h"

#include "game/events/wager/wager_event_manager.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

/// Each level tells the clocks of the events that it counts for, and only of those that run.
TEST_F(GameTest, EventsHearOfTheLevelsThatCountForThem) {
    std::string heard;
    bool isLive = true;
    auto follow = [&](const std::string& levels, const std::string& name, std::function<bool()> live) {
        EventTracker::Follow(
            levels, {live, [&heard, name] { heard += "+" + name; }, [&heard, name] { heard += "-" + name; }});
    };
    follow(LevelKind::USUAL, "race", [&] { return isLive; });
    follow(LevelKind::USUAL, "duel", [] { return false; });
    follow(WagerLevel::NAME, "wager", [] { return true; });
    auto play = [&](int level) {
        GlobalData::Level() = level;
        heard.clear();
        LevelPlayMonitor::Instance()->LevelStarted(level, level, 20, "Gameplay");
        LevelPlayMonitor::Instance()->LevelFinished(false, false, 0);
        return heard;
    };
    EXPECT_EQ(play(5), "+race-race");
    isLive = false;
    EXPECT_EQ(play(5), "");
    WagerEventManager::Instance();
    PlayedLevel::Open(5, WagerLevel::NAME);
    EXPECT_EQ(play(5), "+wager-wager");
    EXPECT_EQ(play(GlobalData::MAX_LEVEL + 1), "");
}

} // namespace
} // namespace orbrush
