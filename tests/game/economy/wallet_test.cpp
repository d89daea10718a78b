#include "game/core/update_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/global_data.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/economy/economy_fixture.h"

namespace orbrush {
namespace {

class WalletTest : public EconomyTest {};

TEST_F(WalletTest, ANewPlayerHasAHundredGemsAndOnlyWhatIsMissingIsSet) {
    Wallet();
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_EQ(ItemManager::Spins(), 0);
    Wallet().AddGems(400, ReasonLabel::QuestGift);
    Store().DeleteKey(ItemManager::PP_KEY_SPINS);
    Kill();
    Wallet();
    EXPECT_EQ(ItemManager::Gems(), 500) << "a missing key of the spins is no reason to take the gems";
}

TEST_F(WalletTest, ReportsAndTalliesByTheReason) {
    TurnAnalyticsOn();
    GlobalData::Level() = 37;
    app->world.SetActiveScene(app->world.AddScene("Level", 5));
    Wallet().AddGems(5, ReasonLabel::Testing);
    EXPECT_EQ(LastEvent(), "");
    Wallet().AddGems(5, ReasonLabel::Purchased);
    EXPECT_NE(LastEvent().find(R"(Name="Gems" Source="Purchased" Coins=5)"), std::string::npos)
        << LastEvent();
    EXPECT_EQ(ItemManager::GetEarningByLevel(37), 0);
    Wallet().AddGems(10, ReasonLabel::WinPopup_GiftBox);
    Wallet().AddGems(15, ReasonLabel::SpinWheelGift);
    EXPECT_EQ(ItemManager::GetEarningByLevel(37), 25);
    EXPECT_EQ(ItemManager::Gems(), 135);
    GlobalData::Level() = 1;
}

TEST_F(WalletTest, NobodySpendsWhatTheyDoNotHave) {
    int changes = 0;
    Wallet();
    ItemManager::GemsChanged.Add([&] { ++changes; });
    EXPECT_TRUE(Wallet().TrySpendGems(0, ReasonLabel::ContinueBuy, false));
    EXPECT_FALSE(Wallet().TrySpendGems(101, ReasonLabel::ContinueBuy, false));
    EXPECT_FALSE(Wallet().TrySpendGems(-50, ReasonLabel::ContinueBuy, false));
    EXPECT_EQ(changes, 0);
    EXPECT_TRUE(Wallet().TrySpendGems(100, ReasonLabel::ContinueBuy, false));
    EXPECT_EQ(ItemManager::Gems(), 0);
    Wallet().AddGems(2'000'000'000, ReasonLabel::Testing);
    Wallet().AddGems(2'000'000'000, ReasonLabel::Testing);
    EXPECT_EQ(ItemManager::Gems(), 2'147'483'647) << "the purse is full, not empty";
}

TEST_F(WalletTest, WhatCannotBeGivenIsNotPaidFor) {
    const auto fail = [] { throw std::runtime_error("there is none"); };
    EXPECT_THROW(Wallet().Buy(10, ReasonLabel::Testing, false, fail), std::runtime_error);
    EXPECT_EQ(ItemManager::Gems(), 100);
}

TEST_F(WalletTest, ToastsComeAlsoWhileTheGameStands) {
    ZibUpdateManager::Instance();
    app->templates.Make("start/ZibToast");
    TextStrings::Instance();
    app->clock.timeScale = 0;
    Wallet().AddGems(5, ReasonLabel::QuestGift);
    StepSeconds(1);
    Wallet().AddGems(2, ReasonLabel::QuestGift); // both are told together
    StepSeconds(1.4);
    EXPECT_FALSE(ZibToast::Instance()->IsVisible());
    StepSeconds(0.7);
    EXPECT_TRUE(ZibToast::Instance()->IsVisible());
    EXPECT_EQ(ZibToast::Instance()->textUI->Get(), "Added 7 Coins");
    Wallet().AddGems(15, ReasonLabel::QuestGift);
    EXPECT_FALSE(ZibToast::Instance()->IsVisible()) << "else it would seem to tell of the new ones";
    StepSeconds(2.3);
    EXPECT_EQ(ZibToast::Instance()->textUI->Get(), "Added 15 Coins");
}

TEST_F(WalletTest, SpinsDoNotPileUp) {
    Wallet().AddSpin(1, true);
    Wallet().AddSpin(1, true);
    EXPECT_EQ(ItemManager::Spins(), 1);
    Wallet().SpendSpin(2);
    EXPECT_EQ(ItemManager::Spins(), 1);
    EXPECT_TRUE(log.Saw("Cannot spend spins. Spending 2 spins out of 1"));
    Wallet().SpendSpin(1);
    EXPECT_EQ(ItemManager::Spins(), 0);
}

} // namespace
} // namespace orbrush
