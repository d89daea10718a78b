#include "game/core/store/setting.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/level/extra_shots.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/goal_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/text_strings.h"
#include "platform/ads/ad_day.h"
#include "platform/analytics/analytics.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

class Videos : public FlowTest {
protected:
    Videos() { WaitForService(); }
    bool WaitForService() {
        return WaitFor([] { return ZibFire::IsReady(); });
    }
    void Begin() {
        StartToHome(*app);
        WaitForService();
    }
    void OpenMap() {
        ZibLoading::Instance()->ShowLevelLoadingEffect(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(6); // for what flies in
    }
    bool HasVideo(double seconds = 4) {
        return WaitFor([] { return AdvManager::HasRewardedVideo(); }, seconds);
    }
    void Ask() {
        AdvManager::ShowRewardedVideo(
            {"Test"}, [this] { ++rewards; }, [this] { ++failures; });
    }
    bool IsMusicHeard() {
        const auto sources = BgMusicManager::Instance()->GetObject().GetAllBelow<ZibAudioSource>();
        return std::any_of(sources.begin(), sources.end(),
                           [](auto& source) { return source->IsPlaying() && source->Volume() > 0; });
    }
    auto CancelledHits() {
        return std::ranges::count(app->Service<Analytics>().Events(), "ad_cancelled", &AnalyticsEvent::name);
    }
    std::string Outcome() { return std::to_string(rewards) + "/" + std::to_string(failures); }
    int rewards = 0, failures = 0;
};

TEST_F(Videos, PayOnceWhenTheyWereWatchedToTheirEnd) {
    struct Case {
        const char* what;
        AdDay day;
        double leaveAfter;
        const char* outcome;
    };
    const Case cases[] = {
        {"watched", {}, 9, "1/0"},
        {"left early", {}, 5, "0/1"},
        {"the reward is told late", {.rewardSeconds = 0.5f}, 9, "1/0"},
        {"the reward is told much too late", {.rewardSeconds = 1.6f}, 9, "0/1"},
        {"it can't be shown", {.showFails = true}, 0, "0/1"},
    };
    for (const Case& each : cases) {
        rewards = failures = 0;
        each.day.Store();
        ASSERT_TRUE(HasVideo()) << each.what;
        Ask();
        Ask(); // a second wish meanwhile is refused, and takes nothing from the first
        EXPECT_EQ(Outcome(), "0/1") << each.what;
        failures = 0;
        if (each.leaveAfter > 0) {
            StepSeconds(each.leaveAfter);
            EXPECT_EQ(Outcome(), "0/0") << each.what;
            EXPECT_FALSE(IsMusicHeard()) << each.what;
            PressBack();
            EXPECT_FALSE(IsSeen("AdScreen")) << each.what;
        }
        StepSeconds(1);
        EXPECT_EQ(IsSeen("\"" + TextStrings::Get(rowIds::ID_AD_IS_LOADING) + "\""), each.day.showFails)
            << each.what;
        StepSeconds(3);
        EXPECT_EQ(Outcome(), each.outcome) << each.what;
        EXPECT_FALSE(AdvManager::IsAdRequestInProgress()) << each.what;
        EXPECT_EQ(app->clock.timeScale, 1) << each.what;
        EXPECT_TRUE(IsMusicHeard()) << each.what;
    }
    EXPECT_EQ(GoalManager::AdCount(), 4);
    EXPECT_EQ(CancelledHits(), 3);
}

/// In place of an interstitial.
TEST_F(Videos, CountWhenTheyWereWatchedWhateverTheyPay) {
    int seen = 0;
    AdvManager::OnRewardedVideoAdSeen.Add([&] { ++seen; });
    for (const bool toTheEnd : {false, true}) {
        ASSERT_TRUE(HasVideo());
        AdvManager::ShowRewardedVideo({"Test"}, nullptr);
        StepSeconds(2);
        EXPECT_FALSE(IsSeen("AdScreen/Leave"));
        if (toTheEnd) {
            ASSERT_TRUE(WaitFor([&] { return IsSeen("GoOnButton"); }));
            Tap("GoOnButton");
        } else {
            Tap("AdScreen/Leave");
        }
        StepSeconds(3);
        EXPECT_EQ(seen, toTheEnd);
    }
    EXPECT_EQ(CancelledHits(), 0) << "nobody had wanted them";
}

TEST_F(Videos, HoldTheGameAndSurviveTheScene) {
    ASSERT_TRUE(HasVideo());
    Ask();
    StepSeconds(1);
    const double gameTime = app->clock.gameTime;
    app->scenes.Load("Map");
    StepSeconds(1);
    EXPECT_EQ(app->clock.gameTime, gameTime);
    EXPECT_TRUE(IsSeen("AdScreen"));
    Tap("AdScreen/Product/Picture"); // whatever is advertised, the player stays
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
    Tap("CollectButton");
    StepSeconds(2);
    EXPECT_EQ(Outcome(), "1/0");
}

TEST_F(Videos, MayBeMissing) {
    AdDay{.noFill = true}.Store();
    EXPECT_FALSE(HasVideo());
    Ask();
    EXPECT_EQ(Outcome(), "0/1");
    AdDay{.blocked = true}.Store();
    EXPECT_FALSE(HasVideo());
    AdDay{.loadSeconds = 20}.Store();
    EXPECT_FALSE(HasVideo()) << "nobody asks a blocker again and again";
    app->SetInBackground(true);
    app->SetInBackground(false);
    EXPECT_FALSE(HasVideo(15)) << "it takes its time";
    EXPECT_TRUE(HasVideo(10));
    ZibSetting::Instance()->userSetting.rewardedVideo = false;
    Ask();
    EXPECT_EQ(Outcome(), "0/2") << "the player wants none";
}

TEST_F(Videos, GiveLateWhatIsToldLate) {
    for (const float seconds : {1.6f, 6.0f}) { // then the next video is there already
        const bool isOnMap = Here() == Constants::Levels::MAP;
        AdDay{.rewardSeconds = seconds}.Store();
        ASSERT_TRUE(HasVideo());
        const int gems = ItemManager::Gems();
        VideoGift::Watch({"Test"}, GiftReward(GiftType::GEMS, 7, ReasonLabel::RewardedVideo),
                         [](const GiftReward&) { ADD_FAILURE() << "nobody waits any more"; });
        ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
        Tap("CollectButton");
        StepSeconds(12);
        EXPECT_EQ(ItemManager::Gems(), gems + (isOnMap ? 7 : 0)) << "it flies in as soon as the map is free";
        OpenMap();
        EXPECT_EQ(ItemManager::Gems(), gems + 7) << seconds;
    }
}

TEST_F(Videos, GiveLateWhereThePlayerStillWaits) {
    for (const bool isThere : {true, false}) {
        AdDay{.rewardSeconds = 1.6f}.Store();
        ASSERT_TRUE(HasVideo());
        int kept = 0;
        rewards = failures = 0;
        AdvManager::ShowRewardedVideo(
            {"Test"}, [&] { ++rewards; }, [&] { ++failures; }, [&] { ++kept; }, [=] { return isThere; });
        ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
        Tap("CollectButton");
        StepSeconds(3);
        EXPECT_EQ(Outcome(), isThere ? "1/1" : "0/1");
        EXPECT_EQ(kept, 1);
    }
}

/// What a video has earned is the player's, whenever the game ends.
TEST_F(Videos, EarnWhatNoKillTakesAway) {
    constexpr int GEMS = 7, SHOTS = 3;
    const GiftReward gift(GiftType::GEMS, GEMS, ReasonLabel::RewardedVideo);
    enum { Early, Earned, Collected, Given };
    for (const int killed : {Early, Earned, Collected, Given}) {
        const int gems = ItemManager::Gems(), expected = gems + (killed == Early ? 0 : GEMS);
        ASSERT_TRUE(HasVideo());
        VideoGift::Watch({"Test"}, gift,
                         [](const GiftReward& won) { GiftManager::Instance()->GivePending(won); });
        if (killed == Early)
            StepSeconds(4);
        else
            ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
        StepSeconds(0.3); // until the game has heard of it
        if (killed >= Collected)
            Tap("CollectButton");
        if (killed == Given)
            StepSeconds(1.2);
        for (const char* start : {"first", "second"}) {
            Kill();
            Begin();
            OpenMap();
            EXPECT_EQ(ItemManager::Gems(), expected)
                << "killed at step " << killed << ", " << start << " start";
        }
    }
    // Shots belong to a level; the next one has them, once.
    ASSERT_TRUE(HasVideo());
    ExtraShots::Watch({"Test"}, SHOTS, [] {});
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
    StepSeconds(0.3);
    Kill();
    Begin();
    EXPECT_EQ(ExtraShots::PutIntoNewLevel(), SHOTS);
    ExtraShots::UseUp();
    Kill();
    Begin();
    EXPECT_EQ(ExtraShots::PutIntoNewLevel(), 0);
}

} // namespace
} // namespace orbrush
