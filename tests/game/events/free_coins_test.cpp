#include "game/events/free_coins/free_coins_controller.h"

#include "game/core/store/json_convert.h"
#include "game/services/adv_manager.h"
#include "platform/ads/ad_day.h"
#include "tests/game/shop/purchase_fixture.h"

namespace orbrush {
namespace {

class FreeCoins : public PurchaseTest {
protected:
    FreeCoins() { Reach(FreeCoinsController::MIN_LEVEL_TO_UNLOCK); }
    static FreeCoinsController& Event() { return *FreeCoinsController::Instance(); }
    bool IsLiveAfter(double hours) {
        app->PassTime(TimeSpan::FromHours(hours));
        trueTime = trueTime + TimeSpan::FromHours(hours);
        GoToMap();
        return Event().IsEventLive();
    }
    void BeginWith(const FreeCoinModel& model) {
        ZibJsonConvert::SerializeObscuredPrefs(FreeCoinsController::FREE_COIN_DATA_KEY, model);
        KillAndReturn();
    }
    bool SeesVideo() {
        if (!WaitFor([] { return AdvManager::HasRewardedVideo(); }, 20))
            return false;
        Event().WatchVideo([] {}, [] {});
        StepSeconds(9);
        return true;
    }
};

TEST_F(FreeCoins, OpenTheirWindowOnceADay) {
    Reach(FreeCoinsController::MIN_LEVEL_TO_UNLOCK - 1);
    EXPECT_FALSE(IsLiveAfter(0));
    Reach(FreeCoinsController::MIN_LEVEL_TO_UNLOCK);
    EXPECT_TRUE(IsLiveAfter(0));
    EXPECT_TRUE(IsLiveAfter(3.9));
    EXPECT_FALSE(IsLiveAfter(0.2));
    EXPECT_FALSE(IsLiveAfter(19.7));
    EXPECT_TRUE(IsLiveAfter(0.3));
    EXPECT_TRUE(IsLiveAfter(100)) << "it was over long before somebody looked";

    FreeCoinModel model = FreeCoinModel::Begin();
    model.EndTime = model.StartTime = model.StartTime + TimeSpan::FromDays(900);
    model.End();
    model.WaitTimeForNextAppearance = model.WaitTimeForNextAppearance + TimeSpan::FromDays(900);
    BeginWith(model);
    EXPECT_FALSE(Event().IsEventLive());
    EXPECT_TRUE(IsLiveAfter(20.1)) << "whatever a wrong clock has written";
    EXPECT_TRUE(IsLiveAfter(-100)) << "that was still wrong when the map was first seen";
    EXPECT_LE(Event().GetRemainingTime(), TimeSpan::FromHours(4));
}

TEST_F(FreeCoins, AreTakenOnceWhenTheLastVideoWasSeen) {
    FreeCoinModel model = FreeCoinModel::Begin();
    for (int video = 1; video < FreeCoinModel::MAX_ADS_COUNT; ++video)
        model.CountVideo();
    BeginWith(model);
    EXPECT_GT(Event().GetWaitTime(), TimeSpan());
    const int before = ItemManager::Gems();
    AdDay{.showFails = true}.Store();
    ASSERT_TRUE(SeesVideo());
    EXPECT_FALSE(Event().IsRewardReady());
    AdDay().Store();
    ASSERT_TRUE(SeesVideo());
    KillAndReturn(); // before the player was back
    ASSERT_TRUE(Event().IsRewardReady());

    Event().TakeReward();
    KillAndReturn(); // before they have landed
    EXPECT_FALSE(Event().IsEventLive());
    EXPECT_EQ(ItemManager::Gems() - before, FreeCoinModel::MAX_COINS);
}

} // namespace
} // namespace orbrush
