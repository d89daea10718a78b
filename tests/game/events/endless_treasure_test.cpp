#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/events/endless_treasure/et_ui.h"

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/adv_manager.h"
#include "platform/ads/ad_day.h"
#include "tests/game/shop/purchase_fixture.h"

namespace orbrush {
namespace {

class EndlessTreasure : public PurchaseTest {
protected:
    EndlessTreasure() {
        LetGreet({MapStep::EndlessTreasureStart});
        Reach(EndlessTreasureManager::ENDLESS_TREASURE_UNLOCK_LEVEL + 1);
    }
    static EndlessTreasureManager& Event() { return *EndlessTreasureManager::Instance(); }
    void Pass(TimeSpan time) {
        app->PassTime(time);
        trueTime = trueTime + time;
    }
    /// On a visit to the map after so many days.
    bool IsLiveAfter(double days) {
        Pass(TimeSpan::FromDays(days));
        GoToMap();
        return Event().IsEventLive();
    }
    /// As if the player had come so far in an event that runs.
    void BeginAt(int tier, TreasureBoxes::Set set, TimeSpan ago = {}) {
        const DateTime start = ZibUnbiasedTime::UtcNow() - ago;
        const ET_Data data{.StartTime = start,
                           .EndTime = start + TimeSpan::FromDays(2),
                           .CurrentTier = tier,
                           .IsEventStartNotified = true};
        ZibJsonConvert::SerializeObscuredPrefs(EndlessTreasureManager::PP_DATA, std::optional(data));
        app->obscuredStore->SetInt(EndlessTreasureManager::VERSION_DATA, set);
        KillAndReturn();
    }
    bool SeesVideo() {
        if (!WaitFor([] { return AdvManager::HasRewardedVideo(); }, 20))
            return false;
        Event().WatchVideo([] {});
        StepSeconds(9);
        return true;
    }
};

TEST_F(EndlessTreasure, LastsTwoDaysFromItsGreetingAndComesAgain) {
    Reach(EndlessTreasureManager::ENDLESS_TREASURE_UNLOCK_LEVEL);
    EXPECT_FALSE(IsLiveAfter(0));
    Reach(EndlessTreasureManager::ENDLESS_TREASURE_UNLOCK_LEVEL + 1);
    LetGreet({});
    EXPECT_FALSE(IsLiveAfter(0)) << "somebody else greets";
    LetGreet({MapStep::EndlessTreasureStart});
    EXPECT_TRUE(IsLiveAfter(3)) << "nothing was missed";
    EXPECT_TRUE(IsLiveAfter(1.9));
    EXPECT_FALSE(IsLiveAfter(0.2));
    EXPECT_FALSE(IsLiveAfter(7.9));
    EXPECT_TRUE(IsLiveAfter(0.2));

    Buy("EndlessTreasure");
    EXPECT_FALSE(IsLiveAfter(2.1));
    EXPECT_FALSE(IsLiveAfter(16.9)) << "who has bought gets a longer rest";
    EXPECT_TRUE(IsLiveAfter(0.2));
    EXPECT_EQ(&Event().Boxes(), &TreasureBoxes::Of(TreasureBoxes::V2)) << "and dearer boxes";
}

TEST_F(EndlessTreasure, IsNotHeldByAClockThatWasWrong) {
    BeginAt(1, TreasureBoxes::V1, TimeSpan::FromDays(-900));
    EXPECT_TRUE(Event().IsEventLive());
    EXPECT_LE(Event().RemainingTime(), TimeSpan::FromDays(2));
    BeginAt(1, TreasureBoxes::V1);
    Pass(TimeSpan::FromHours(-1)); // it was fast, and is set right
    EXPECT_TRUE(Event().IsEventLive()) << "also before the map opens anew";
}

TEST_F(EndlessTreasure, PaysWhatTheBoughtBoxHoldsWheneverThePaymentComes) {
    constexpr int FIRST = 6, SECOND = 9; // tiers that are for sale
    EXPECT_EQ(TreasureBoxes::ForSale().size(), 10u);
    struct Case {
        const char* when;
        int tier;
        TimeSpan ago;
        int nextTier;
    };
    const Case cases[] = {{"it is the current one", FIRST, {}, FIRST + 1},
                          {"another one is", SECOND, {}, SECOND},
                          {"the event is over", FIRST, TimeSpan::FromDays(3), 1}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.when);
        LetGreet({});
        BeginAt(each.tier, TreasureBoxes::V1, each.ago);
        const int before = ItemManager::Gems();
        Buy("EndlessTreasure");
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems() - before, 100);
        EXPECT_EQ(Event().CurrentTier(), each.nextTier);
    }
}

TEST_F(EndlessTreasure, OffersNoBoxThatALatePaymentHasOpened) {
    constexpr int FOR_SALE = 6;
    BeginAt(FOR_SALE - 1, TreasureBoxes::V1);
    Buy("EndlessTreasure", StorePayment::Tomorrow);
    StepSeconds(1);
    Tap("\"OK\"");
    const Ref<ET_UI> window = Event().ShowPopUp()->Get<ET_UI>();
    StepSeconds(1);
    Pass(TimeSpan::FromHours(25));
    window->OnClaimBtnClick(); // it is paid while the box before it is still on its way out
    StepSeconds(10);
    ASSERT_EQ(Event().CurrentTier(), FOR_SALE + 1);
    EXPECT_TRUE(window->IsOffering(*Event().CurrentBox()));
}

TEST_F(EndlessTreasure, CountsOnlyVideosThatWereSeen) {
    constexpr int TIER = 6; // wants two
    BeginAt(TIER, TreasureBoxes::WithAd);
    const int before = ItemManager::Gems();
    AdDay{.showFails = true}.Store();
    ASSERT_TRUE(SeesVideo());
    EXPECT_EQ(Event().AdCounter(), 0);
    AdDay().Store();
    ASSERT_TRUE(SeesVideo());
    EXPECT_EQ(Event().AdCounter(), 1);
    EXPECT_GT(Event().AdWait(), TimeSpan());
    PressBack();
    ASSERT_TRUE(SeesVideo());
    KillAndReturn(); // before the player was back
    EXPECT_EQ(Event().CurrentTier(), TIER + 1);
    EXPECT_EQ(Event().AdCounter(), 0);
    EXPECT_EQ(ItemManager::Gems() - before, 15);
}

} // namespace
} // namespace orbrush
