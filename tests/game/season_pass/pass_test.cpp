// The season pass in the whole game, on the 4th of May, 2026.

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/map/room/map_button_state.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_rewards.h"
#include "platform/ads/ad_day.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

class PassTest : public PurchaseTest {
protected:
    PassTest() { LetGreet({MapStep::PassEnd, MapStep::PassStart}); }
    PassManager& Pass() { return *PassManager::Instance(); }
    const PlayerPassProgress& Progress() { return Pass().Progress(); }
    /// As a player who is there, and whom nothing else greets.
    void OpenSeason() {
        Reach(62);
        GoToMap();
        if (IsSeen("GoldenPassPurchasePrompt"))
            Tap("GoldenPassPurchasePrompt/Card/CloseButton");
        ASSERT_TRUE(Pass().IsRunning());
    }
    void GoTo(DateTime date) { app->PassTime(date - ZibUnbiasedTime::UtcNow()); }
    static DateTime At(int year, int month, int day) {
        return DateTime::Of(year, month, day, 10, 0, 0, DateKind::Utc);
    }
    void WinPins(int count) {
        for (int i = 0; i < count; ++i)
            Pass().AddGoldPin(62, true);
    }
    /// Has gone so far, and taken nothing on the way but what it needs.
    void PassTiers(int count) {
        while (Progress().CurrentTier < count) {
            if (Progress().CurrentTier > 0) // the first one is free, and pins are never lost
                WinPins(Progress().CurrentTierGoldPinTarget);
            Pass().Collect(Progress().CurrentTier, Pass().IsPassPurchased() && Progress().CurrentTier > 0);
        }
        StepSeconds(5);
    }
    int PaidSeasons() {
        return int(
            ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(PassManager::PP_PAID_SEASONS).size());
    }
    int Thunders() { return BoostManager::Instance()->GetBoostCount(BoostType::ThunderBubble); }
};

TEST_F(PassTest, BeginsWithAnOfferAndIsClimbedByTaps) {
    Reach(60);
    GoToMap();
    EXPECT_FALSE(IsSeen("GoldenPassPurchasePrompt"));
    EXPECT_FALSE(IsSeen("PassButton"));
    Pass().AddGoldPin(60, true);
    EXPECT_EQ(Progress().TotalGoldPinsCollected, 0);

    Reach(61);
    GoToMap();
    Tap("GoldenPassPurchasePrompt/Card/CloseButton");
    StepSeconds(1);
    EXPECT_TRUE(Pass().IsRunning());
    EXPECT_TRUE(FindObject("PassButton")->Get<MapButtonState>()->HasSomethingToTake());
    const int gems = ItemManager::Gems();
    Tap("PassButton");
    StepSeconds(1);
    Tap("\"Collect\"");
    StepSeconds(5);
    EXPECT_EQ(ItemManager::Gems(), gems + 10);
    EXPECT_EQ(Progress().CurrentTier, 1);
    Tap("SeasonPassTierPopup/Card/Activate");
    EXPECT_TRUE(IsSeen("GoldenPassPurchasePrompt"));
    Tap("GoldenPassPurchasePrompt/Card/Buy");
    Books().Confirm(StorePayment::AtOnce);
    StepSeconds(6);
    EXPECT_FALSE(IsSeen("GoldenPassPurchasePrompt"));
    EXPECT_EQ(ItemManager::Gems(), gems + 10 + 50);
    EXPECT_FALSE(IsSeen("SeasonPassTierPopup/Card/Activate"));
}

TEST_F(PassTest, CountsPinsAlsoBeforeItHasGreeted) {
    OpenSeason();
    LetGreet({});
    GoTo(At(2026, 6, 2));
    WinPins(1); // at the end of a level that was begun in May
    GoToMap();
    WinPins(2);
    EXPECT_FALSE(Pass().IsRunning());
    LetGreet({MapStep::PassStart});
    OpenSeason();
    EXPECT_EQ(Progress().TotalGoldPinsCollected, 3);
}

/// Who owns the pass has taken all paid rewards by then, and only one of the free ones.
TEST_F(PassTest, CountsPinsThoughNobodyHasToldTheEndOfTheLastLadder) {
    OpenSeason();
    Buy(Ids::GOLDEN_PASS);
    StepSeconds(3);
    GoTo(At(2026, 5, 31));
    PassTiers(30);
    int gems = ItemManager::Gems();
    for (int tier = 1; tier < 30; ++tier)
        for (const GiftReward& gift : PassRewards::Of(tier, false))
            gems += gift.type == GiftType::GEMS ? gift.quantity : 0;
    LetGreet({});
    GoTo(At(2026, 6, 2));
    WinPins(1);
    for (int start = 0; start < 2; ++start) {
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems(), gems) << "what May still owed, once";
        EXPECT_EQ(Progress().TotalGoldPinsCollected, 1);
    }
    LetGreet({MapStep::PassEnd, MapStep::PassStart});
    GoToMap();
    EXPECT_TRUE(IsSeen("GoldenPassEndPopup"));
    EXPECT_TRUE(IsSeen("\"You've collected all the rewards\""));
    KillAndReturn();
    EXPECT_FALSE(IsSeen("GoldenPassEndPopup")) << "once";
    EXPECT_TRUE(IsSeen("GoldenPassPurchasePrompt"));
    EXPECT_TRUE(Pass().IsRunning());
    EXPECT_EQ(Progress().TotalGoldPinsCollected, 1);
    EXPECT_EQ(ItemManager::Gems(), gems);
}

TEST_F(PassTest, IsOwnedOnceWhereverTheGameIsKilled) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"when it is paid",
         [&] { Ask(Ids::GOLDEN_PASS), Books().Completed = {}, Books().Confirm(StorePayment::AtOnce); }},
        {"while the first reward flies", [&] { Buy(Ids::GOLDEN_PASS), StepSeconds(0.2); }},
    };
    int seasons = 0;
    for (const auto& [killed, buy] : cases) {
        SCOPED_TRACE(killed);
        ++seasons; // the second purchase is for June
        OpenSeason();
        const int gems = ItemManager::Gems();
        buy();
        for (int start = 0; start < 2; ++start) {
            KillAndReturn();
            EXPECT_TRUE(Pass().IsPassPurchased());
            EXPECT_EQ(ItemManager::Gems(), gems + 50);
            EXPECT_EQ(PaidSeasons(), seasons);
        }
    }
}

TEST_F(PassTest, APaymentThatComesLateBuysTheSeasonInWhichItComes) {
    OpenSeason();
    GoTo(At(2026, 5, 31));
    const int gems = ItemManager::Gems();
    Buy(Ids::GOLDEN_PASS, StorePayment::Tomorrow);
    StepSeconds(1);
    EXPECT_FALSE(Pass().IsPassPurchased());
    GoTo(At(2026, 6, 2));
    StepSeconds(5);
    EXPECT_TRUE(Pass().IsPassPurchased());
    EXPECT_TRUE(Progress().IsOf({2026, 6}));
    KillAndReturn();
    EXPECT_TRUE(Pass().IsPassPurchased());
    EXPECT_EQ(ItemManager::Gems(), gems + 50 + 10) << "and the first reward of May, which was not collected";
}

TEST_F(PassTest, WhoPaysBeforeASeasonBeginsIsToldOnceWhenItDoes) {
    const auto isTold = [] {
        return DescribeScreen(false).find("The next season begins in") != std::string::npos;
    };
    OpenSeason();
    GoTo(At(2026, 5, 31));
    Buy(Ids::GOLDEN_PASS, StorePayment::Tomorrow);
    StepSeconds(1);
    Tap("\"OK\""); // the payment is pending
    GoTo(At(2026, 6, 1) + TimeSpan::FromHours(1));
    EXPECT_TRUE(WaitFor(isTold));
    EXPECT_FALSE(PassManager::IsEventLive());
    StepSeconds(1);
    Tap("\"OK\"");
    KillAndReturn();
    EXPECT_FALSE(isTold());
}

/// The sheet of the store stood open when a short month ended, above the ladder with its few rows.
TEST_F(PassTest, APaymentAfterAShortMonthFindsTheLadderOfTheNext) {
    OpenSeason();
    // Else the game would first celebrate how long the player has been here.
    app->obscuredStore->SetBool("VeteranUIHandler.PP_KEY_SILVER_COLLECTED", true);
    GoTo(At(2027, 2, 28) + TimeSpan::FromHours(13.9));
    KillAndReturn();
    if (IsSeen("GoldenPassPurchasePrompt"))
        Tap("GoldenPassPurchasePrompt/Card/CloseButton");
    StepSeconds(1);
    Tap("PassButton");
    StepSeconds(1);
    ASSERT_TRUE(IsSeen("SeasonPassTierPopup"));
    Ask(Ids::GOLDEN_PASS);
    app->PassTime(TimeSpan::FromMinutes(10));
    Books().Confirm(StorePayment::AtOnce);
    StepSeconds(6);
    EXPECT_TRUE(Pass().IsPassPurchased());
    EXPECT_TRUE(Progress().IsOf({2027, 3}));
    EXPECT_FALSE(IsSeen("SeasonPassTierPopup")) << "it has left with its season";
}

TEST_F(PassTest, EachVideoIsRememberedUntilItsRewardIsTaken) {
    OpenSeason();
    Pass().KeepVideo(1);
    Pass().KeepVideo(2);
    KillAndReturn();
    for (const auto& [tier, isSeen] : {std::pair(1, true), {2, true}, {3, false}})
        EXPECT_EQ(Pass().IsVideoSeen(tier), isSeen) << tier;
}

TEST_F(PassTest, WhoPaysTwiceHasTheNextSeasonToo) {
    OpenSeason();
    Buy(Ids::GOLDEN_PASS);
    StepSeconds(1);
    Buy(Ids::GOLDEN_PASS);
    for (const auto& [month, isOwned] : {std::pair(6, true), {7, false}}) {
        GoTo(At(2026, month, 3));
        KillAndReturn();
        EXPECT_EQ(Pass().IsPassPurchased(), isOwned) << month;
    }
}

TEST_F(PassTest, AWrongDateTakesNothingAwayAndGivesNothingTwice) {
    OpenSeason();
    Buy(Ids::GOLDEN_PASS);
    StepSeconds(4);
    PassTiers(3); // the free rewards of two tiers wait: a thunder, and 5 gems
    WinPins(4);
    int gems = ItemManager::Gems();
    const int thunders = Thunders();
    struct {
        int month;
        bool isOwned;
        int tier, pins, paidOut;
    } const STARTS[] = {{8, false, 0, 0, 5},
                        {5, true, 3, 4, 10}, // the first reward of August
                        {8, false, 1, 0, 0},
                        {5, true, 3, 4, 0}};
    for (const auto& start : STARTS) {
        SCOPED_TRACE(start.month);
        GoTo(At(2026, start.month, 4));
        KillAndReturn();
        EXPECT_EQ(Pass().IsPassPurchased(), start.isOwned);
        EXPECT_EQ(Progress().CurrentTier, start.tier);
        EXPECT_EQ(Progress().TotalGoldPinsCollected, start.pins);
        EXPECT_EQ(ItemManager::Gems(), gems += start.paidOut);
        EXPECT_EQ(Thunders(), thunders + 1);
    }
}

TEST_F(PassTest, ARewardIsGivenOnceWhateverEndsTheGame) {
    OpenSeason();
    PassTiers(1);
    WinPins(10);
    const int thunders = Thunders();
    Pass().Collect(1, false);
    Pass().Collect(1, false);
    StepSeconds(0.2);
    for (int start = 0; start < 2; ++start) {
        KillAndReturn();
        EXPECT_EQ(Thunders(), thunders + 1);
        EXPECT_EQ(Progress().CurrentTier, 2);
        Pass().Collect(1, false);
    }
}

TEST_F(PassTest, WhatWasEarnedIsPaidOutWhenTheSeasonIsOver) {
    OpenSeason();
    PassTiers(3); // 10 gems, a thunder and 5 gems
    WinPins(10);  // and now a rainbow and a fireball, on the 4th day
    Buy(Ids::GOLDEN_PASS);
    StepSeconds(5);
    const int gems = ItemManager::Gems(), thunders = Thunders();
    GoTo(At(2027, 5, 4));
    for (int start = 0; start < 2; ++start) {
        KillAndReturn();
        EXPECT_TRUE(Progress().IsOf({2027, 5})) << "the same month, a year later";
        EXPECT_FALSE(Pass().IsPassPurchased());
        EXPECT_EQ(ItemManager::Gems(), gems + 15);
        EXPECT_EQ(Thunders(), thunders + 3);
    }
}

TEST_F(PassTest, TheEndIsToldToEachTrackOnce) {
    AdDay{.noFill = true}.Store(); // no advertisement greets first
    OpenSeason();
    GoTo(At(2026, 5, 31));
    PassTiers(30);
    GoToMap();
    EXPECT_TRUE(IsSeen("GoldenPassEndPopup"));
    GoToMap();
    EXPECT_FALSE(IsSeen("GoldenPassEndPopup"));
    EXPECT_TRUE(Pass().IsRunning());
    Buy(Ids::GOLDEN_PASS);
    for (int tier = 1; tier < 30; ++tier) {
        EXPECT_FALSE(Pass().CanShowEventEndPopUp());
        Pass().Collect(tier, true);
    }
    EXPECT_TRUE(Pass().CanShowEventEndPopUp());
    StepSeconds(3); // in which all of it arrives
    GoToMap();
    EXPECT_TRUE(IsSeen("GoldenPassEndPopup"));
    EXPECT_FALSE(IsSeen("PassButton"));
}

TEST_F(PassTest, TheRecordForOtherDevicesIsOfItsOwnSeason) {
    OpenSeason();
    Buy(Ids::GOLDEN_PASS);
    GoTo(At(2026, 6, 1)); // the map hasn't been opened since
    const PassData data = PassManager::DataForServer();
    EXPECT_EQ(ZibJsonConvert::Serialize(data),
              R"({"IsPassPurchased":true,"CurrentTier":0,"CurrentSeasonMonth":5,)"
              R"("CurrentSeasonEndDate":"2026-05-31T23:59:59","PaidTiers":0})");
    GoToMap();
    Pass().DataRetrievedFromServer(data);
    Pass().DataRetrievedFromServer({true, 9, 6, PassSeason{2025, 6}.End()});
    EXPECT_FALSE(Pass().IsPassPurchased());
    EXPECT_EQ(Progress().CurrentTier, 0);
    Pass().DataRetrievedFromServer({true, 9, 6, PassSeason{2026, 6}.End()});
    KillAndReturn();
    EXPECT_TRUE(Pass().IsPassPurchased());
    EXPECT_EQ(Progress().CurrentTier, 9);
}

TEST_F(PassTest, RewardsThatWaitAreHadThoughAnotherDeviceIsFurther) {
    OpenSeason();
    GoTo(At(2026, 5, 10));
    PassTiers(5);
    Buy(Ids::GOLDEN_PASS);
    StepSeconds(3);
    const auto owned = [] {
        int count = 0;
        for (const GiftReward& gift : PendingGifts::All())
            count += gift.quantity;
        return count;
    };
    ASSERT_EQ(owned(), 0);
    int waiting = 0;
    for (int tier = 1; tier < 5; ++tier)
        for (const GiftReward& gift : PassRewards::PaidRewards(tier))
            waiting += gift.quantity;
    const PassData further{true, 6, 5, PassSeason{2026, 5}.End()};
    Pass().DataRetrievedFromServer(further);
    EXPECT_EQ(owned(), waiting) << "paid for, and marked as taken on the other device";
    Pass().DataRetrievedFromServer(further);
    EXPECT_EQ(owned(), waiting) << "once";
    EXPECT_FALSE(Pass().CanCollect(1, true));
}

} // namespace
} // namespace orbrush
