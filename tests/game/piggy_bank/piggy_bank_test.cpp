// Both piggy banks in the whole game: their coins are won, paid and given once, whatever ends the game.

#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/reason_label.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/piggy_bank/gold_piggy_bank_button.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/gold_piggy_bank_ui.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/piggy_bank/piggy_coin_counter.h"
#include "game/piggy_bank/piggy_reports.h"
#include "game/reminders/pending_notifications.h"
#include "game/text/row_ids.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/level/ending_fixture.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

constexpr int LEVEL = 32;

GoldPiggyBankManager& Gold() {
    return *GoldPiggyBankManager::Instance();
}
PiggyBankManager& Banker() {
    return *PiggyBankManager::Instance();
}

// --- In a level

class PiggyInLevel : public Ending {
protected:
    void WinAt(int level) {
        Start(level);
        WinLevel();
        Step();
    }
};

TEST_F(PiggyInLevel, CoinsComeOnceWithANewLevelWheneverTheGameIsKilled) {
    Gold().CreateNewPiggyBank(0, 200, false);
    int coins = 0;
    for (const double moment : {0.0, 7.0, 14.0}) { // the last bubble, the flying coins, the win screen
        WinAt(LEVEL + int(moment));
        StepSeconds(moment);
        KillAndRestart();
        const int won = Gold().CollectedCoin() - coins;
        EXPECT_TRUE(won == 2 || won == 3 || won == 6) << moment << ": " << won;
        coins = Gold().CollectedCoin();
        KillAndRestart();
        EXPECT_EQ(Gold().CollectedCoin(), coins) << moment;
    }
    LevelPlayerPrefs::SetUnlock(LEVEL + 20);
    WinAt(LEVEL);
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
    EXPECT_EQ(Gold().CollectedCoin(), coins) << "an old level brings none";
}

TEST_F(PiggyInLevel, WhoGivesUpLosesWhatTheLevelWouldHaveAdded) {
    Start(LEVEL);
    const struct {
        int coins, size;
        bool isFree;
        int atStake;
    } cases[] = {{110, 200, false, 2}, {199, 200, false, 1}, {200, 200, false, 0}, {20, 20, true, 0}};
    for (const auto& [coins, size, isFree, atStake] : cases) {
        Gold().CreateNewPiggyBank(coins, size, isFree);
        std::vector<LevelStake> stakes;
        LevelNews::AtStake(stakes);
        const auto stake = std::ranges::find(stakes, rowIds::ID_COINS, &LevelStake::name);
        EXPECT_EQ(stake == stakes.end() ? 0 : stake->collected, atStake) << coins;
    }
}

TEST_F(PiggyInLevel, TheFirstWinFillsTheFreeBankAndTheNextScreensTellOfIt) {
    EXPECT_EQ(Gold().CollectedCoin(), 18);
    WinAt(11);
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("CoinEffect")); }));
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
    EXPECT_FALSE(Seen("CoinEffect"));
    EXPECT_TRUE(Gold().IsFreePiggyBank() && Gold().IsPiggyBankFull());

    WinAt(LEVEL);
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("CoinEffect")); }));
    EXPECT_EQ(FindObject("CoinEffect/Bank/Plate/Number")->Get<ZibText>()->Get(), "20/20") << "full as it was";
}

TEST_F(PiggyInLevel, TheWinScreenOffersNoMoreThanTheBankHasRoomFor) {
    Gold().CreateNewPiggyBank(190, 200, false);
    WinAt(LEVEL);
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
    const int won = Gold().GetCoinsAdded();
    WonLevel level;
    level.level = LEVEL;
    level.brought[GoldPiggyBankManager::COINS] = won;
    std::vector<WinReward> rewards;
    LevelNews::Rewards(level, rewards);
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_EQ(rewards[0].most, 10);
    rewards[0].giveMore(rewards[0].most - rewards[0].amount);
    EXPECT_EQ(Gold().CollectedCoin(), 200);
    rewards.clear();
    LevelNews::Rewards(level, rewards);
    EXPECT_TRUE(rewards.empty()) << "a full one takes nothing";
}

// --- On the map

class PiggyOnMap : public PurchaseTest {
protected:
    PiggyOnMap() {
        LetGreet({MapStep::PiggyBankTutorial, MapStep::PiggyBankLastOffer, MapStep::PiggyBankEvent});
    }
    void Fill(int coins) {
        Reach(LEVEL);
        Gold().CreateNewPiggyBank(0, 200, false);
        Gold().AddCoins(coins);
    }
    void Pass(double hours) { app->PassTime(TimeSpan::FromHours(hours)); }
    void BeginEvent(int coins) {
        Reach(LEVEL);
        Banker().Initialize();
        for (int i = 0; Banker().GetCollectedCoins() < coins && i < 1000; ++i)
            Banker().AddCoins(5);
    }
};

TEST_F(PiggyOnMap, TheFreeBankIsPaidOnceWheneverTheGameIsKilled) {
    for (const double moment : {0.0, 0.8, 1.3, 4.0}) {
        Reach(LEVEL);
        Gold().CreateNewPiggyBank(20, 20, true);
        const int gems = ItemManager::Gems();
        GoToMap();
        Tap("GoldPiggyBankButton");
        StepSeconds(1);
        Tap("GoldPiggyBank/Break");
        StepSeconds(moment);
        for (int start = 1; start <= 2; ++start) {
            KillAndReturn();
            EXPECT_EQ(ItemManager::Gems(), gems + 20) << "killed after " << moment << ", start " << start;
        }
        EXPECT_FALSE(Gold().IsFreePiggyBank());
        EXPECT_EQ(Gold().CollectedCoin(), 0);
    }
}

TEST_F(PiggyOnMap, TheMapForgetsABrokenBank) {
    Reach(LEVEL);
    Gold().CreateNewPiggyBank(20, 20, true);
    LetGreet({MapStep::PiggyBankTutorial});
    GoToMap();
    StepSeconds(1);
    const Ref<Object> hand = app->world.Find<GoldPiggyBankButton>()->tutorialObj;
    EXPECT_TRUE(hand->IsActive());
    const Ref<ZibText> count = app->world.Find<GoldPiggyBankCard>()->count; // on the page of events
    EXPECT_EQ(count->Get(), "20/20");
    GoldPiggyBankButton::OpenPopUp(); // from there
    StepSeconds(1);
    Tap("GoldPiggyBank/Break");
    StepSeconds(5);
    EXPECT_FALSE(hand->IsActive());
    EXPECT_EQ(count->Get(), "0/200");
}

TEST_F(PiggyOnMap, ABoughtBankIsPaidOnceWhereverThePlayerIs) {
    struct Case {
        const char* where;
        std::function<void()> before, after;
    };
    const Case cases[] = {
        {"at home", [] {}, [] {}},
        {"on the map", [&] { GoToMap(); }, [&] { StepSeconds(5); }},
        {"on the map, killed at once", [&] { GoToMap(); }, [&] { KillAndReturn(); }},
        {"on the map, and leaves it", [&] { GoToMap(); },
         [&] {
             StepSeconds(0.5);
             app->scenes.Load("Menu");
             StepSeconds(2);
             GoToMap();
         }},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.where);
        Fill(130);
        each.before();
        const int gems = ItemManager::Gems();
        Buy(Ids::PIGGY_BANK);
        EXPECT_EQ(Gold().CollectedCoin(), 0);
        each.after();
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems(), gems + 130);
    }
}

TEST_F(PiggyOnMap, WhoPaysLateGetsWhatTheBankHeldWhenItWasBought) {
    Fill(200);
    GoToMap();
    Tap("GoldPiggyBankButton");
    StepSeconds(1);
    Tap("GoldPiggyBank/Break");
    Books().Confirm(StorePayment::Tomorrow);
    StepSeconds(1);
    const int gems = ItemManager::Gems();
    Gold().CreateNewPiggyBank(0, 200, false); // the old one has closed meanwhile
    Gold().AddCoins(60);
    Pass(30);
    StepSeconds(2);
    KillAndReturn();
    EXPECT_EQ(ItemManager::Gems(), gems + 200);
    EXPECT_EQ(Gold().CollectedCoin(), 60) << "nobody has bought these";
}

TEST_F(PiggyOnMap, AFullBankWaitsAnHourOffersItselfOnceMoreAndRestsForADay) {
    Fill(99);
    EXPECT_FALSE(Gold().CanBreakPiggy());
    Gold().AddCoins(1);
    EXPECT_TRUE(Gold().CanBreakPiggy());
    EXPECT_FALSE(Gold().IsClosingTimerStart());
    Gold().AddCoins(150);
    EXPECT_EQ(Gold().CollectedCoin(), 200);
    EXPECT_NEAR(Gold().GetRemainingAvailability().TotalHours(), 1, 0.01);
    GoToMap();
    EXPECT_FALSE(IsSeen("GoldPiggyBank"));
    Pass(1);
    GoToMap();
    ASSERT_TRUE(IsSeen("GoldPiggyBank/Warning"));
    Tap("GoldPiggyBank/NotNow");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("GoldPiggyBankButton"));
    EXPECT_FALSE(GoldPiggyBankManager::IsUnlocked());
    Pass(24.1);
    GoToMap();
    EXPECT_EQ(Gold().CollectedCoin(), 0);
    EXPECT_TRUE(IsSeen("GoldPiggyBankButton"));
}

TEST_F(PiggyOnMap, TheEventTakesThePlaceOfTheClosedBank) {
    Fill(200);
    Pass(2);
    Gold().CloseBank();
    GoToMap();
    ASSERT_TRUE(IsSeen("PiggyBank/Begins"));
    EXPECT_TRUE(Banker().IsPiggyLive());
    Tap("PiggyBank/Begins/Go");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("PiggyBankButton"));
    Pass(30);
    KillAndReturn();
    EXPECT_TRUE(Banker().IsPiggyLive()) << "it is known from the start on";
    EXPECT_FALSE(IsSeen("GoldPiggyBankButton"));
    Pass(72);
    StepSeconds(2);
    EXPECT_FALSE(IsSeen("PiggyBankButton"));
    EXPECT_TRUE(IsSeen("GoldPiggyBankButton")) << "also for who looks on";
    EXPECT_EQ(Gold().CollectedCoin(), 0) << "another one";
}

TEST_F(PiggyOnMap, APartOfWhatIsSpentComesBack) {
    struct Case {
        float held;
        int spent;
        float then;
    };
    for (const Case& each : {Case{0, 100, 20}, Case{260, 100, 270}, Case{250, 100, 270}, Case{0, 1, 1},
                             Case{495, 100, 500}, Case{30, -50, 20}}) {
        PiggyBankModel model;
        model.Initialize();
        model.Coins = each.held;
        ZibJsonConvert::SerializeObscuredPrefs(PiggyBankManager::PIGGY_BANK_MODEL_KEY, model);
        Banker().Init();
        if (each.spent > 0) {
            ItemManager::Instance()->AddGems(each.spent, ReasonLabel::Testing);
            ItemManager::Instance()->TrySpendGems(each.spent, ReasonLabel::Testing, false);
        } else {
            ItemManager::Instance()->GiveBack(-each.spent);
        }
        EXPECT_EQ(Banker().GetCollectedCoins(), int(each.then)) << each.held << ", " << each.spent;
    }
}

TEST_F(PiggyOnMap, OnePurchasePaysBothBanksAndTheEventGoesOn) {
    Fill(120);
    BeginEvent(260);
    const int gems = ItemManager::Gems(), held = Banker().GetCollectedCoins();
    KillAndReturn();
    Buy(Ids::PIGGY_BANK);
    KillAndReturn();
    EXPECT_EQ(ItemManager::Gems(), gems + held + 120);
    EXPECT_TRUE(Banker().IsPiggyLive());
    EXPECT_EQ(Banker().GetCollectedCoins(), 0);
}

TEST_F(PiggyOnMap, WhatTheEventHasLeftIsOfferedOnce) {
    BeginEvent(260);
    Pass(73);
    GoToMap();
    ASSERT_TRUE(IsSeen("PiggyBank/Left"));
    KillAndReturn();
    ASSERT_TRUE(IsSeen("PiggyBank/Left")) << "it was not answered";
    Tap("PiggyBank/Left/NotNow");
    StepSeconds(PiggyCoinCounter::GetTime(260, 0) + 1.5);
    EXPECT_FALSE(IsSeen("PiggyBank"));
    EXPECT_EQ(Banker().GetCollectedCoins(), 0);
    KillAndReturn();
    EXPECT_FALSE(IsSeen("PiggyBank/Left"));
    EXPECT_FALSE(Banker().CanStart()) << "not for two days";
}

TEST_F(GameTest, TheMakersHearOfPiggyBanksLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendDoublePiggyBankHit(true); }, R"(GoldPiggyBank Result="GoldPiggyShown")"},
        {[] { SendDoublePiggyBankPurchaseHit("Bought", 90); },
         R"(GoldPiggyBank Result="Bought" Category=90)"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
