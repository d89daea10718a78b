#include "game/level/event_tracker.h"

#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/played_level.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

struct DeepLevel : LevelKind {
    static constexpr const char* NAME = "deep";
    std::string Name() const override { return NAME; }
    bool IsOnTheWay() const override { return false; }
};

TEST_F(GameTest, EventsCountTheTimeInLevelsOfTheirKindWhileTheyRun) {
    int race = 0, dive = 0;
    bool isLive = true;
    EventTracker::Follow(LevelKind::USUAL, {[&] { return isLive; }, [&](int seconds) { race += seconds; }});
    EventTracker::Follow(DeepLevel::NAME, {[] { return true; }, [&](int seconds) { dive += seconds; }});
    const auto play = [&](
                          int level, std::function<void()> inTheMiddle = [] {}) {
        GlobalData::Level() = level;
        LevelPlayMonitor::Instance()->LevelStarted(level, level, 20, "Gameplay");
        StepSeconds(10.5);
        inTheMiddle();
        LevelPlayMonitor::Instance()->LevelFinished(false, false, 0);
        StepSeconds(5); // on the map
        return std::pair(race, dive);
    };
    EXPECT_EQ(play(5), std::pair(10, 0));
    EXPECT_EQ(play(5, [&] { isLive = false; }), std::pair(10, 0)) << "it has ended meanwhile";
    EXPECT_EQ(play(5, [&] { isLive = true; }), std::pair(10, 0)) << "it has begun meanwhile";
    EXPECT_EQ(play(5), std::pair(20, 0));
    EXPECT_EQ(play(GlobalData::MAX_LEVEL + 1), std::pair(20, 0));
    LevelKind::Join(std::make_unique<DeepLevel>());
    PlayedLevel::Open(5, DeepLevel::NAME);
    EXPECT_EQ(play(5), std::pair(20, 10));
}

} // namespace
} // namespace orbrush
