#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/ads/rewards/ball_offer.h"
#include "game/ads/rewards/free_boost_button.h"
#include "game/ads/rewards/gift_cards.h"
#include "game/ads/rewards/reward_meters.h"
#include "game/ads/rewards/win_menu_addons.h"
#include "game/ads/rewards/win_offers.h"
#include "game/ads/video_pre_roll.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/ending/continue_ui.h"
#include "game/level/ending/level_defeat.h"
#include "game/progress/map_messages.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/local_analytics.h"
#include "game/start/start_game.h"
#include "platform/ads/ad_day.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"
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

        NextVideo();
        Start(LEVEL);
        EXPECT_EQ(Play().ShotsLeft(), shots + 5);
        EXPECT_EQ(app->obscuredStore->GetInt(PreLevelBallReward::Pre_Level_Index_Key), look)
            << "not beside shots that have come back";
        Down(Towards(60));
        Up(Towards(60));
        Rest();
    }
    NextVideo();
    LocalAnalytics::Instance()->LocalData.TierValue = 501;
    Start(LEVEL);
    EXPECT_EQ(app->obscuredStore->GetInt(PreLevelBallReward::Pre_Level_Index_Key), 2);
}

TEST_F(VideoOffers, WhoTapsOnHurriedlyStartsNoVideoBeforeALevel) {
    NextVideo();
    Load(LEVEL);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("BallOffer/Offer"); }));
    const Vec2 place = MiddleOf(*FindSeen("BallOffer/Offer"));
    while (IsSeen("BallOffer/Offer")) {
        app->input.TouchDown(0, place);
        Step(2);
        app->input.TouchUp(0, place);
        StepSeconds(0.15);
        ASSERT_FALSE(IsSeen("AdScreen"));
    }
}

TEST_F(VideoOffers, NoShotsWhileTheyAreEndless) {
    Start(LEVEL);
    Object& sign = *FindObject("VideoIcon");
    sign.SetActive(true);
    Step(2);
    ASSERT_TRUE(sign.IsActive());
    MapMessages::UsingLevelUp() = true;
    Step(2);
    EXPECT_FALSE(sign.IsActive());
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

TEST_F(VideoOffers, APresentStandsOnTheScreenOfEachWonLevel) {
    for (int win = 1; win <= 3; ++win) {
        Start(LEVEL);
        Play().board.DropEveryThing();
        NextVideo();
        ASSERT_TRUE(WaitFor([&] { return IsSeen("WinPresent/Offer"); })) << win;
        EXPECT_TRUE(IsSeen("OfferPlace/Offer")) << "beside the one that takes turns";
    }
    TapSeen("WinPresent/Offer");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("AdScreen"); }));
    StepSeconds(2);
    TapSeen("AdScreen/Leave"); // too early
    StepSeconds(2);
    const int gems = ItemManager::Gems();
    NextVideo();
    TapSeen("WinPresent/Offer");
    Watch();
    StepSeconds(3);
    EXPECT_GT(ItemManager::Gems() + 10 * BoostManager::Instance()->GetBoostCount(BoostType::Arrow), gems);
    EXPECT_FALSE(IsSeen("WinPresent/Offer"));

    LocalAnalytics::Instance()->LocalData.TierValue = 501;
    Start(LEVEL);
    Play().board.DropEveryThing();
    NextVideo();
    ASSERT_TRUE(WaitFor([&] { return IsSeen("OfferPlace/Offer"); }));
    EXPECT_FALSE(IsSeen("WinPresent/Offer"));
}

TEST_F(VideoOffers, AfterAWinAreForEverybodyFromTheirLevelOn) {
    LevelNews::Rewards.Add([&](const WonLevel&, std::vector<WinReward>& rewards) {
        rewards.push_back(
            {.picture = app->pictures->Find("icons/star"), .amount = 4, .giveMore = [](int) {}});
    });
    struct Case {
        int unlocked, spent;
        const char *variant, *offer;
        bool isOffered;
    };
    for (const Case& each :
         {Case{14, 0, "2", "MeterOffer", false}, Case{15, 600, "2", "MeterOffer", true},
          Case{21, 0, "3", "OfferPlace/Offer", false}, Case{22, 600, "3", "OfferPlace/Offer", true}}) {
        app->Service<RemoteConfig>().Activate({{"winscreenads_experiment", each.variant}});
        LocalAnalytics::Instance()->LocalData.TierValue = each.spent;
        app->obscuredStore->SetInt("MaxUnlockedLevel", each.unlocked);
        Start(PLAIN_LEVEL);
        NextVideo();
        Play().board.DropEveryThing();
        ASSERT_TRUE(WaitFor([&] { return IsSeen("WinMenu"); })) << each.unlocked;
        StepSeconds(3);
        EXPECT_EQ(IsSeen(each.offer), each.isOffered) << each.unlocked;
    }
}

TEST_F(VideoOffers, ADealDoesNotTakeThePlaceOfAWheelThatIsAskedFor) {
    app->Service<RemoteConfig>().Activate({{"winscreenads_experiment", "3"}}); // always the wheel
    Start(LEVEL);
    ASSERT_TRUE(WinMenuAddons::IsSpecialDealAvailable());
    Play().board.DropEveryThing();
    NextVideo();
    ASSERT_TRUE(WaitFor([&] { return IsSeen("OfferPlace/Offer"); }));
    EXPECT_TRUE(FindSeen("OfferPlace/Offer")->GetAbove<WinScreenSpinWheelRewardOption>() ||
                FindSeen("OfferPlace/Offer")->GetBelow<WinScreenSpinWheelRewardOption>(true));
}

TEST_F(VideoOffers, ASurpriseBoosterThatIsToldLateStillComesIntoItsLevel) {
    AdDay{.rewardSeconds = 4}.Store();
    for (const char* open : {"", "BoosterBag"}) {
        RewardedVideoPreRoll::IsWanted(RewardedVideoGiftType::Ingame_Boost) = true;
        Start(LEVEL);
        NextVideo();
        TapSeen("FreeBoostButton");
        TapSeen("WatchButton");
        Watch();
        if (*open) {
            TapSeen(open);
            StepSeconds(6);
            EXPECT_FALSE(IsSeen("GiftOverlay"));
            TapSeen(open);
        }
        EXPECT_FALSE(Level().cannon->IsLoadedBubbleIsBoost()) << open;
        EXPECT_TRUE(WaitFor([&] { return Level().cannon->IsLoadedBubbleIsBoost(); }, 10)) << open;
        EXPECT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }, 3)) << open;
    }
}

TEST_F(VideoOffers, ASurpriseBoosterOnTheFirstShotsOnly) {
    Start(LEVEL);
    NextVideo();
    TapSeen("FreeBoostButton");
    TapSeen("WatchButton"); // and from now on it doesn't ask
    Watch();
    ASSERT_TRUE(IsSeen("GiftOverlay/Stage"));
    app->SetInBackground(true); // a paused level would never let the box open
    app->SetInBackground(false);
    ASSERT_TRUE(WaitFor([&] { return Level().cannon->IsLoadedBubbleIsBoost(); }));
    EXPECT_FALSE(RewardedVideoPreRoll::IsWanted(RewardedVideoGiftType::Ingame_Boost));
    const BoostType boost = Level().cannon->GetLoadedBubbleBoostType();
    Kill(); // never shot
    StartToHome(*app);
    EXPECT_EQ(BoostManager::Instance()->GetBoostCount(boost), 1);

    Start(LEVEL);
    NextVideo();
    for (int shot = 0; shot < 6; ++shot) {
        Rest();
        StepSeconds(1);
        EXPECT_TRUE(IsSeen("FreeBoostButton/Content")) << shot << " shots";
        Down(Towards(33));
        Up(Towards(33));
    }
    Rest();
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("FreeBoostButton/Content"));
}

TEST_F(VideoOffers, AreForWhoHasComeFarEnoughAndNotPaidMuch) {
    struct Case {
        int level, spent;
        bool boosters, extras;
    };
    NextVideo();
    for (const Case& each : std::vector<Case>{{20, 0, false, false},
                                              {21, 0, true, false},
                                              {22, 250, true, true},
                                              {22, 251, false, true},
                                              {22, 501, false, false}}) {
        app->obscuredStore->SetInt("MaxUnlockedLevel", each.level);
        LocalAnalytics::Instance()->LocalData.TierValue = each.spent;
        EXPECT_EQ(FreeBoostButton::CanShowFreeButton(), each.boosters) << each.level << " " << each.spent;
        EXPECT_EQ(RewardedVideoGiftButton::CanShowRewardedVideo(), each.extras)
            << each.level << " " << each.spent;
    }
}

// --- What a feature has given for a level, times what the meter shows

TEST(RewardMeters, HaveTheirFieldsWhereTheMarkStops) {
    for (auto [angle, field] :
         std::vector<std::pair<float, int>>{{90, 0}, {22, 1}, {21.9f, 2}, {-22, 2}, {-90, 4}, {-101, 0}})
        EXPECT_EQ(WinScreenHalfCircleMeter::RewardIndexBasedOnPosition(angle), field) << angle;
    for (auto [place, field] :
         std::vector<std::pair<float, int>>{{-182, 0}, {-35, 1}, {0, 2}, {231, 4}, {232, 0}})
        EXPECT_EQ(WinScreenStraightMeter::RewardIndexBasedOnPosition(place), field) << place;
    for (auto [angle, field] : std::vector<std::pair<float, int>>{{359, 0}, {184, 2}, {183, 3}, {0, 5}})
        EXPECT_EQ(WinScreenSpinWheelMeter::RewardIndexBasedOnPosition(angle), field) << angle;
    EXPECT_EQ(WinScreenMeterCommon::Multiplied({.amount = 5}, 1.5f), 7);
    EXPECT_EQ(WinScreenMeterCommon::Multiplied({.amount = 1}, 1.5f), 1);
    EXPECT_EQ(WinScreenMeterCommon::Multiplied({.amount = 2, .most = 5}, 3), 5);
}

TEST_F(VideoOffers, MultiplyWhatALevelHasBroughtBeforeThePlayerIsBack) {
    int shells = 4;
    LevelNews::Rewards.Add([&](const WonLevel&, std::vector<WinReward>& rewards) {
        rewards.push_back({.picture = app->pictures->Find("icons/star"),
                           .count = "+4",
                           .amount = 4,
                           .areCoins = true,
                           .giveMore = [&](int more) { shells += more; }});
    });
    app->Service<RemoteConfig>().Activate({{"winscreenads_experiment", "2"}}); // always the first meter
    Start(LEVEL);
    Play().board.DropEveryThing();
    NextVideo();
    TapSeen("MeterOffer/Claim");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
    StepSeconds(0.1);
    EXPECT_TRUE(shells == 6 || shells == 8 || shells == 12) << shells;
    const int won = shells;
    Watch();
    EXPECT_TRUE(IsSeen("\"+" + std::to_string(won) + '"'));
    EXPECT_EQ(shells, won);
    EXPECT_TRUE(WaitFor([&] { return !IsSeen("MeterOffer"); }));
}

} // namespace
} // namespace orbrush
