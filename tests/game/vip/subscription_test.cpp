#include "game/core/store/json_convert.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/subscription_manager.h"
#include "game/vip/free_rewards_popup.h"
#include "game/vip/vip_reports.h"
#include "platform/notifications/notifications.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/reports.h"

using namespace orbrush;

/// A player who has come far enough, on a Monday at ten in the morning.
class SubscriptionTest : public PurchaseTest {
protected:
    SubscriptionTest() {
        LetGreet({MapStep::SubscriptionOffer, MapStep::SubscriptionReward});
        Reach(60);
    }

    SubscriptionManager& Vip() { return *SubscriptionManager::Instance(); }
    bool IsVIP() { return SubscriptionManager::IsGoldenSubscriptionActive(); }
    void BecomeVIP() { Buy(Ids::GOLDEN_SUBSCRIPTION); }
    void CancelPlan() { Books().CancelSubscription(ZibBillingExtensions::Sku(Ids::GOLDEN_SUBSCRIPTION)); }
    void Pass(double days) {
        trueTime = trueTime + TimeSpan::FromDays(days); // for the next start
        app->PassTime(TimeSpan::FromDays(days));
        StepSeconds(2);
    }
    /// "VIP Rewards 24h", by the hours until they come.
    std::vector<std::string> Reminders() {
        std::vector<std::string> found;
        for (const Notification& each : app->Service<Notifications>().All())
            for (const char* title :
                 {"VIP Rewards", "Become a VIP!", "You deserve the best!", "Play like a star!"})
                if (each.title == title && each.fireTime > app->DeviceTime().ToUnix())
                    found.push_back(
                        each.title + " " +
                        std::to_string(std::lround((each.fireTime - app->DeviceTime().ToUnix()) / 3600)) +
                        "h");
        std::ranges::sort(found);
        return found;
    }
    using Texts = std::vector<std::string>;
};

TEST_F(SubscriptionTest, IsOfferedOnThreeDaysOfTheWeekAndInTheShopAlways) {
    struct Case {
        const char* day;
        bool isOffered;
    };
    const Case week[] = {{"Monday", true}, {"Tuesday", false},  {"Wednesday", true}, {"Thursday", false},
                         {"Friday", true}, {"Saturday", false}, {"Sunday", false}};
    for (const Case& each : week) {
        SCOPED_TRACE(each.day);
        EXPECT_EQ(Vip().CanShowBuyPopUp(), each.isOffered);
        if (each.isOffered)
            Vip().BuyPopUpShown();
        EXPECT_FALSE(Vip().CanShowBuyPopUp()) << "once a day";
        EXPECT_EQ(Vip().CanUserPurchaseToday(), each.isOffered) << "the map's button";
        EXPECT_TRUE(SubscriptionManager::CanShowSubscriptionInShop());
        Pass(1);
    }
    Reach(49);
    EXPECT_FALSE(Vip().CanShowBuyPopUp());
    EXPECT_FALSE(SubscriptionManager::CanShowSubscriptionInShop());
}

TEST_F(SubscriptionTest, LastsFromWeekToWeekAndToTheEndOfTheOneInWhichItIsCancelled) {
    int ends = 0;
    SubscriptionManager::OnSubscriptionExpired.Add([&] { ++ends; });
    EXPECT_FALSE(IsVIP());
    BecomeVIP();
    EXPECT_TRUE(SubscriptionManager::IsSubscribed());
    EXPECT_FALSE(Vip().CanShowBuyPopUp());
    Pass(16);
    RestartGame();
    SubscriptionManager::OnSubscriptionExpired.Add([&] { ++ends; });
    StepSeconds(2);
    EXPECT_TRUE(SubscriptionManager::IsSubscribed());
    EXPECT_EQ(ends, 0);

    CancelPlan();
    StepSeconds(2);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(IsVIP());
    EXPECT_FALSE(SubscriptionManager::IsSubscribed());
    EXPECT_TRUE(Vip().IsFreeRewardReady());
    EXPECT_EQ(Vip().FreeContinueCount(), 2);
    RestartGame();
    StepSeconds(1);
    EXPECT_TRUE(IsVIP());
    Pass(5.5);
    EXPECT_FALSE(IsVIP());
    EXPECT_FALSE(Vip().IsFreeRewardReady());
    EXPECT_EQ(Vip().FreeContinueCount(), 0);
    Pass(30);
    EXPECT_FALSE(IsVIP()) << "it doesn't begin again by itself";
    BecomeVIP();
    EXPECT_TRUE(Vip().IsFreeRewardReady());
}

TEST_F(SubscriptionTest, AMovedClockLeavesThePlanAsItWas) {
    BecomeVIP();
    const DateTime end = SubscriptionManager::GetSubscriptionEndTime();
    Books().now = [this] { return app->DeviceTime() + TimeSpan::FromDays(100); };
    EXPECT_GT(SubscriptionManager::GetSubscriptionEndTime(), end);
    Books().now = [this] { return app->DeviceTime(); };
    EXPECT_EQ(SubscriptionManager::GetSubscriptionEndTime(), end);
    Pass(3);
    CancelPlan();
    BecomeVIP();
    EXPECT_EQ((SubscriptionManager::GetSubscriptionEndTime() - end).TotalDays(), 7)
        << "what was left of the week isn't lost";

    Books().now = [this] { return app->DeviceTime() + TimeSpan::FromDays(365); };
    CancelPlan();
    Books().now = [this] { return app->DeviceTime(); };
    EXPECT_EQ((SubscriptionManager::GetSubscriptionEndTime() - end).TotalDays(), 7);
}

TEST_F(SubscriptionTest, ARewardOfAWrongDateIsFollowedByTomorrows) {
    BecomeVIP();
    Pass(365);
    Vip().FreeRewardsCollected();
    Pass(-365);
    EXPECT_FALSE(Vip().IsFreeRewardReady());
    Pass(1);
    EXPECT_TRUE(Vip().IsFreeRewardReady());
}

TEST_F(SubscriptionTest, GivesNoDaysRewardTwiceHoweverTheClockIsTurned) {
    BecomeVIP();
    Vip().FreeRewardsCollected();
    for (const double ahead : {1.0, 365.0}) {
        Pass(ahead);
        EXPECT_TRUE(Vip().IsFreeRewardReady()) << ahead;
        Vip().FreeRewardsCollected();
        Pass(-ahead);
        EXPECT_FALSE(Vip().IsFreeRewardReady()) << ahead;
        Pass(ahead);
        EXPECT_FALSE(Vip().IsFreeRewardReady()) << ahead;
        Pass(-ahead);
    }
}

TEST_F(SubscriptionTest, GivesTwoFreeContinuesADay) {
    BecomeVIP();
    const auto use = [&] {
        const int left = Vip().FreeContinueCount();
        Vip().UseFreeContinue();
        return left;
    };
    for (const double days : {0.0, 1.0, 6.0, 7.0}) { // also on the same day of the next weeks
        Pass(days);
        EXPECT_EQ(use(), 2);
        RestartGame();
        EXPECT_EQ(use(), 1);
        EXPECT_EQ(use(), 0);
        EXPECT_EQ(Vip().FreeContinueCount(), 0);
    }
}

TEST_F(SubscriptionTest, GivesItsRewardOnceADayWhereverTheGameIsKilled) {
    BecomeVIP();
    KillAndReturn();
    EXPECT_TRUE(IsSeen("SubscriptionFreeRewards")) << "the map gives what was bought";
    KillAndReturn();
    int coins = ItemManager::Gems();
    for (const double flying : {0.0, 0.3, 5.0}) {
        ASSERT_TRUE(IsSeen("SubscriptionFreeRewards"));
        app->world.Find<SubscriptionFreeRewardsPopUp>()->CollectRewards();
        app->world.Find<SubscriptionFreeRewardsPopUp>()->CollectRewards(); // a second press
        StepSeconds(flying);
        EXPECT_EQ(ShowAdPopup::IsPopUpOpen(), !GiftUI::HasLanded()) << "others greet when it has landed";
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems(), coins += 50);
        EXPECT_FALSE(IsSeen("SubscriptionFreeRewards"));
        Pass(0.5);
        EXPECT_FALSE(Vip().IsFreeRewardReady());
        Pass(0.4);
        EXPECT_TRUE(Vip().IsFreeRewardReady()) << "earlier on the next day";
        KillAndReturn();
    }
    Pass(1); // while the gifts stand on the screen
    app->world.Find<SubscriptionFreeRewardsPopUp>()->CollectRewards();
    EXPECT_TRUE(Vip().IsFreeRewardReady()) << "those were yesterday's";

    Pass(1); // by a clock that is fast
    KillAndReturn();
    Pass(-1); // it is put right meanwhile
    app->world.Find<SubscriptionFreeRewardsPopUp>()->CollectRewards();
    Pass(1);
    EXPECT_FALSE(Vip().IsFreeRewardReady()) << "those were this day's";
}

TEST_F(SubscriptionTest, IsTheirsAgainOnANewDeviceAndGivesNothingTwice) {
    BecomeVIP();
    Vip().FreeRewardsCollected();
    app->obscuredStore->DeleteAll(); // only the store knows of it now
    RestartGame();
    Reach(60);
    StepSeconds(2);
    EXPECT_TRUE(Vip().IsFreeRewardReady());
    EXPECT_EQ(Vip().FreeContinueCount(), 2);
    Vip().FreeRewardsCollected();
    Vip().UseFreeContinue();
    for (int times = 0; times < 2; ++times) {
        Books().Restore();
        StepSeconds(1);
        EXPECT_FALSE(Vip().IsFreeRewardReady());
        EXPECT_EQ(Vip().FreeContinueCount(), 1);
    }
}

TEST_F(SubscriptionTest, RemindsOfTheRewardOrOfTheOffer) {
    RestartGame();
    StepSeconds(3);
    const Texts offers{"Become a VIP! 168h", "Play like a star! 96h", "You deserve the best! 48h"};
    EXPECT_EQ(Reminders(), offers);
    BecomeVIP();
    Vip().FreeRewardsCollected();
    RestartGame();
    StepSeconds(3);
    EXPECT_EQ(Reminders(), Texts{"VIP Rewards 24h"});
    Pass(6.5);
    Vip().FreeRewardsCollected();
    RestartGame();
    StepSeconds(3);
    EXPECT_EQ(Reminders(), Texts{"VIP Rewards 24h"}) << "the plan goes on";
    CancelPlan();
    StepSeconds(3);
    EXPECT_EQ(Reminders().size(), 3u) << "only offers, when it is over";
}

TEST_F(SubscriptionTest, TheCloudKnowsTheContinuesOfTheDay) {
    const auto sent = [&] { return ZibJsonConvert::Serialize(Vip().DataForServer()); };
    EXPECT_EQ(sent(), R"({"FreeContinuesInfo":{"Count":0,"Day":0}})") << "what the cloud has may be better";
    BecomeVIP();
    EXPECT_EQ(sent(), R"({"FreeContinuesInfo":{"Count":2,"Day":1}})");
    Vip().DataRetrievedFromServer({{1, 1}});
    EXPECT_EQ(Vip().FreeContinueCount(), 1);
    for (const FreeContinueCount& useless : {FreeContinueCount{2, 0}, {0, 0}, {2, 1}, {99, 1}, {-1, 1}}) {
        Vip().DataRetrievedFromServer({useless});
        EXPECT_EQ(Vip().FreeContinueCount(), 1);
    }
}

TEST_F(GameTest, TheMakersHearOfTheMembershipLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendSubscriptionPopupEvent("View", 2, "Map"); },
         R"(Vip_Subscription Result="View" UI.Name="V2" Category="Map")"},
        {[] { SendSubscriptionRewardEvent("Claim", 2); }, R"(Vip_Reward Result="Claim" UI.Name="V2")"},
        {[] { SendSubscriptionEvent("Buy"); }, R"(Subscription Result="Buy")"},
    };
    ExpectTold(*app, REPORTS);
}
