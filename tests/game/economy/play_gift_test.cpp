/*
 * Tests the gift that becomes ready after enough playing time. PlayGiftManager counts down while
 * the game runs, Reset starts the next and longer wait, and the state must outlive both an orderly
 * end and a kill.
 */
#include "game/economy/gifts/play_gift_manager.h"
#include "game/services/reports/local_analytics.h"
#include "tests/game/economy/economy_fixture.h"

namespace orbrush {
namespace {

class PlayGiftTest : public EconomyTest {
protected:
    PlayGiftTest() { Begin(); }
    void Begin() {
        LocalAnalytics::Instance();
        PlayGiftManager::Instance();
    }
    PlayGiftManager& Gift() { return *PlayGiftManager::Instance(); }
    void StayAway(double hours) {
        app->End();
        // Reads the device time before the app is gone, then starts the next one with a later
        // clock.
        startsAt = trueTime = app->DeviceTime() + TimeSpan::FromHours(hours);
        app.reset();
        app = Start();
        Begin();
    }
};

TEST_F(PlayGiftTest, WaitsLongerForEachAndOnlyWhileTheGameRuns) {
    EXPECT_NEAR(Gift().GetRemainingSeconds(), 270, 1) << "a beginner's first";
    StepSeconds(100);
    StayAway(20);
    EXPECT_NEAR(Gift().GetRemainingSeconds(), 170, 1);
    EXPECT_FALSE(Gift().IsAvailable());
    Gift().MarkReady();
    Step();
    EXPECT_TRUE(Gift().IsAvailable());
    EXPECT_EQ(Gift().GetRemainingTimeString("Ready"), "Ready");
    Gift().Reset();
    EXPECT_NEAR(Gift().GetRemainingSeconds(), 360, 1);
    Kill();
    Begin();
    EXPECT_NEAR(Gift().GetRemainingSeconds(), 360, 1) << "it was taken, and can't be had again";
    StepSeconds(70);
    Kill();
    Begin();
    // Of 360 seconds 70 were played. Progress stored at the last moment leaves 290, progress
    // stored at 60 seconds leaves 300; 295 with a tolerance of 6 accepts both.
    EXPECT_NEAR(Gift().GetRemainingSeconds(), 295, 6) << "a kill costs a minute at most";
}

TEST_F(PlayGiftTest, BeginsAnewAfterTwoDays) {
    Gift().Reset();
    Gift().Reset();
    EXPECT_EQ(Gift().sessionHitIndex, 3);
    // 47 hours away keep the index at 3, a later absence of 49 hours puts it back to 0.
    StayAway(47);
    EXPECT_EQ(Gift().sessionHitIndex, 3);
    StayAway(49);
    EXPECT_EQ(Gift().sessionHitIndex, 0);
}

} // namespace
} // namespace orbrush
