#include "engine/store/obscured_store.h"
#include "game/ads/ball_offer.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/level/ending/continue_ui.h"
#include "game/level/ending/level_defeat.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/local_analytics.h"
#include "game/start/start_game.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tools/driver/finder.h"

namespace orbrush {
namespace {

/// What is to be had for a video on the way through levels.
class VideoOffers : public LevelScene {
protected:
    static constexpr int LEVEL = 33; // from 22 on there are videos

    VideoOffers() {
        Restart();
        StartToHome(*app);
        app->obscuredStore->SetInt("MaxUnlockedLevel", LEVEL);
        WaitFor([] { return ZibFire::IsReady(); });
        WaitFor([] { return AdvManager::HasRewardedVideo(); });
    }
    bool IsSeen(const std::string& thing) { return bool(FindSeen(thing)); }
    void TapSeen(const std::string& thing) {
        ASSERT_TRUE(WaitFor([&] { return FindSeen(thing) && CanPress(*FindSeen(thing)); })) << thing;
        StepSeconds(0.4);
        app->input.TouchDown(0, MiddleOf(*FindSeen(thing)));
        Step(2);
        app->input.TouchUp(0, MiddleOf(*FindSeen(thing)));
        StepSeconds(0.3);
    }
    void Watch() {
        ASSERT_TRUE(WaitFor([&] { return IsSeen("AdScreen"); }));
        TapSeen("CollectButton");
        StepSeconds(2);
    }
    void NextVideo() {
        ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    }
};

TEST_F(VideoOffers, MoreShotsBeforeALevelInLooksThatTakeTurns) {
    for (int look : {1, 2}) {
        NextVideo();
        Load(LEVEL);
        ASSERT_TRUE(WaitFor([&] { return IsSeen("BallOffer"); }));
        const int shots = Play().ShotsLeft();
        EXPECT_EQ(app->obscuredStore->GetInt(PreLevelBallReward::Pre_Level_Index_Key), look);
        TapSeen("BallOffer/Offer");
        Watch();
        EXPECT_EQ(Play().ShotsLeft(), shots + 5);
    }
    NextVideo();
    LocalAnalytics::Instance()->LocalData.TierValue = 501;
    Start(LEVEL);
    EXPECT_EQ(app->obscuredStore->GetInt(PreLevelBallReward::Pre_Level_Index_Key), 2);
}

TEST_F(VideoOffers, MoreShotsWhenNoneIsLeft) {
    Start(LEVEL);
    NextVideo();
    Play().AddMoreBall(-Play().Get().remainBubbleShoot);
    while (Play().ShotsLeft() > 0) {
        Rest();
        Down(Towards(33));
        Up(Towards(33));
    }
    TapSeen("Offer/Card/Video");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("AdScreen"); }));
    StepSeconds(2);
    TapSeen("AdScreen/Leave"); // too early
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("Offer/Card/Pay")) << "the player can still choose";
    EXPECT_EQ(Play().ShotsLeft(), 0);
    TapSeen("Offer/Card/Video"); // the next one has come
    Watch();
    EXPECT_GT(Play().ShotsLeft(), 0);
    EXPECT_EQ(Level().defeat->ContinueCount(), 0) << "a video doesn't count";
}

TEST_F(VideoOffers, SomethingAfterAWonLevelWhateverItIs) {
    const int gems = ItemManager::Gems();
    Start(LEVEL);
    Play().board.DropEveryThing();
    NextVideo();
    TapSeen("OfferPlace/Offer");
    Watch();
    StepSeconds(12); // a wheel takes its time
    EXPECT_GT(ItemManager::Gems() + 10 * BoostManager::Instance()->GetBoostCount(BoostType::Arrow), gems);
    EXPECT_FALSE(IsSeen("OfferPlace/Offer"));
}

} // namespace
} // namespace orbrush
