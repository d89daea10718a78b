#include "game/ads/rewards/gift_cards.h"

#include "game/ads/rewards/roulette.h"
#include "game/ads/video_switch.h"
#include "game/core/store/setting.h"
#include "game/core/time/event_manager.h"
#include "game/daily/login_days.h"
#include "game/economy/app_config.h"
#include "game/economy/item_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/local_analytics.h"
#include "platform/ads/ad_day.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

/// The map's gift page.
class GiftCards : public FlowTest {
protected:
    static constexpr int LEVEL = 33;

    void OpenPage(int level = LEVEL) {
        Reach(level);
        LoginDays::MarkRewardTaken(); // else the page pays it, and closes again
        WaitFor([] { return ZibFire::IsReady(); });
        WaitFor([] { return AdvManager::HasRewardedVideo(); }, 3);
        ZibLoading::Instance()->ShowLevelLoadingEffect(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1);
        Tap("TabBar/Gift");
        StepSeconds(1);
    }
    void Refresh() {
        AdvManager::VideosChanged();
        StepSeconds(0.2);
    }
    void Collect() {
        ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
        Tap("CollectButton");
        StepSeconds(4);
    }
};

TEST_F(GiftCards, TakeTurns) {
    OpenPage();
    const int gems = ItemManager::Gems();
    Tap("GiftCard/Wheel");
    Tap("WatchButton");
    Collect();
    ASSERT_TRUE(WaitFor([&] { return !IsSeen("Roulette"); }, 20));
    StepSeconds(3);
    EXPECT_TRUE(IsSeen("GiftCard/Coins")) << "while the wheel rests";
    const int afterSpin = ItemManager::Gems();
    EXPECT_GE(afterSpin, gems + 2);

    ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    Tap("GiftCard/Coins");
    Tap("Again/Check"); // asks again
    Tap("WatchButton");
    Collect();
    const int won = ItemManager::Gems() - afterSpin;
    EXPECT_TRUE(won >= 3 && won <= 5) << won;
    EXPECT_TRUE(ZibSetting::Instance()->userSetting.rewardedPreRoll);

    ASSERT_TRUE(WaitFor([&] { return IsSeen("GiftCard/Coins"); }));
    ZibEventManager::Instance()->NowEvent(RewardVideoRoulette::EVENT_LAST_SHOWN);
    for (const char* tab : {"TabBar/Map", "TabBar/Gift"}) {
        Tap(tab);
        StepSeconds(1);
    }
    EXPECT_TRUE(IsSeen("GiftCard/Wheel"));
}

TEST_F(GiftCards, HoldThePlayerToASpinThatWasEarned) {
    OpenPage();
    Tap("GiftCard/Wheel");
    Tap("WatchButton");
    StepSeconds(2);
    PressBack(); // too early
    StepSeconds(0.3);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("WatchButton"); }, 2)) << "nothing was earned";
    Tap("WatchButton");
    EXPECT_FALSE(IsSeen("AdScreen"));
    EXPECT_TRUE(IsSeen("WatchButton")) << "the next one is still loading";

    ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    Tap("WatchButton");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
    const int gems = ItemManager::Gems();
    Tap("CollectButton");
    PressBack();
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("Roulette"));
    ASSERT_TRUE(WaitFor([&] { return !IsSeen("Roulette"); }, 20));
    StepSeconds(3);
    EXPECT_GE(ItemManager::Gems(), gems + 2);
}

TEST_F(GiftCards, GiveNothingForAVideoThatWasLeft) {
    OpenPage();
    ZibEventManager::Instance()->ResetRegisterEventHours(RewardVideoRoulette::EVENT_LAST_SHOWN, 1);
    ZibSetting::Instance()->userSetting.rewardedPreRoll = false;
    Refresh();
    const int gems = ItemManager::Gems();
    Tap("GiftCard/Coins");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("AdScreen"); }));
    StepSeconds(2);
    PressBack();
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), gems);
}

TEST_F(GiftCards, ThatWillComeTellWhen) {
    OpenPage(14);
    EXPECT_TRUE(IsSeen("DailyCard"));
    EXPECT_FALSE(IsSeen("\"Unlock at level 14\""));
    EXPECT_TRUE(IsSeen("\"Unlock at level 15\""));
    EXPECT_TRUE(IsSeen("\"Unlock at level 22\""));
}

TEST_F(GiftCards, TellWhyThereIsNone) {
    OpenPage();
    AdDay{.noFill = true}.Store();
    Refresh();
    EXPECT_TRUE(IsSeen("GiftCard/Wheel")) << "one is still at hand";
    ZibSetting::Instance()->userSetting.rewardedVideo = false;
    Refresh();
    EXPECT_TRUE(IsSeen("\"Reward videos are switched off in the settings.\""));
    ZibSetting::Instance()->userSetting.rewardedVideo = true;
    LocalAnalytics::Instance()->LocalData.TierValue = 501;
    Refresh();
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Thank you for your support! No ads for you here.\""));
}

TEST_F(GiftCards, CanBeDoneWithoutByWhoPaysWell) {
    Reach(LEVEL);
    EXPECT_FALSE(RewardVideoButton::CanShow());
    LocalAnalytics::Instance()->LocalData.TierValue = 10;
    ASSERT_TRUE(RewardVideoButton::CanShow());
    bool& areWanted = ZibSetting::Instance()->userSetting.rewardedVideo;
    Tap("SettingsButton");
    Tap("Settings/Card/MoreButton");
    Tap("VideosButton");
    Tap("Question/Card/Answers/Keep");
    EXPECT_TRUE(areWanted);
    Tap("VideosButton");
    Tap("Question/Card/Answers/TurnOff");
    EXPECT_FALSE(areWanted);
    EXPECT_FALSE(AdvManager::HasRewardedVideo());
    Tap("VideosButton");
    EXPECT_TRUE(areWanted) << "back at once";
}

} // namespace
} // namespace orbrush
