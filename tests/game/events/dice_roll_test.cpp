// The village fair: its board, what a throw brings, and where the tickets come from.

#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/events/dice_roll/dice_roll_event_gameplay_popup.h"
#include "game/events/dice_roll/dice_roll_event_manager.h"
#include "game/events/dice_roll/dice_roll_event_ui_manager.h"
#include "game/events/dice_roll/dice_roll_pan_zoom_camera.h"
#include "game/events/dice_roll/dice_roll_plan.h"
#include "game/events/dice_roll/dice_roll_ticket_popups.h"
#include "game/events/dice_roll/dice_throw.h"
#include "game/level/ending/won_level.h"
#include "game/level/extra_shots.h"
#include "game/level/level_news.h"
#include "game/text/row_ids.h"
#include "tests/game/level/ending_fixture.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/reports.h"

#include <algorithm>

namespace orbrush {
namespace {

using StallKind = DiceRollStall::Kind;

class DiceRollTest : public PurchaseTest {
protected:
    DiceRollTest() { Reach(60); }
    PreferenceStore& Store() { return *app->obscuredStore; }
    /// One more throw after many, from that stall.
    DiceThrow ThrowFrom(int place, int value) {
        Store().SetInt(DiceThrow::PLAYER_POSITION, place);
        return DiceThrow::Force(value);
    }
    void HaveTickets(int count) { Store().SetInt("DiceRollEventTicket", count); }
    void KnowTheFair() {
        for (const auto lesson : {DiceRollLesson::Entry, DiceRollLesson::Stalls, DiceRollLesson::Throw,
                                  DiceRollLesson::FirstOffer, DiceRollLesson::Leave})
            DiceRollEventUIManager::NoteShown(lesson);
    }
    void OpenFair() {
        GoToMap();
        Tap("DiceRollEventMapButton");
        StepSeconds(1);
    }
};

// --- The board

TEST_F(DiceRollTest, EveryChainOfJumpsOfTheBoardEnds) {
    const DiceRollPlan& plan = DiceRollPlan::Get();
    ASSERT_EQ(plan.Stalls().size(), 20u);
    for (int from = 0; from < 20; ++from)
        for (int value = 1; value <= 6; ++value)
            EXPECT_NE(plan[plan.Landings(from, value).back()].kind, StallKind::Jump) << from << "+" << value;
    EXPECT_EQ(plan.Landings(17, 5), std::vector{2}) << "past the start";
    EXPECT_EQ(plan.Landings(1, 2), (std::vector{3, 6}));
}

TEST_F(DiceRollTest, ABoardTellsWhichLineIsWrong) {
    const auto faultsOf = [](const std::string& third) {
        std::string text = "# a comment\n";
        for (int place = 0; place < 8; ++place)
            text += "0 0 panel_empty ID_START " + (place == 2 ? third : "nothing") + "\n";
        std::vector<std::string> faults;
        DiceRollPlan::Read(text, faults);
        return faults;
    };
    struct Case {
        const char *stall, *fault;
    };
    for (const Case& each : {Case{"jump 2", "jumps for ever"}, Case{"jump 8", "no place 8"},
                             Case{"jump", "no stall"}, Case{"coins 5 2", "no stall"},
                             Case{"booster SWORD", "no stall"}, Case{"nothing more", "no stall"}}) {
        const std::vector<std::string> faults = faultsOf(each.stall);
        ASSERT_EQ(faults.size(), 1u) << each.stall;
        EXPECT_NE(faults[0].find("dice_roll_board.txt:4: "), std::string::npos) << faults[0];
        EXPECT_NE(faults[0].find(each.fault), std::string::npos) << faults[0];
    }
}

// --- What a throw brings

TEST_F(DiceRollTest, AThrowIsSettledBeforeAnythingMoves) {
    ASSERT_EQ(DiceTickets::Count(), 1) << "the first one is a present";
    const DiceThrow thrown = DiceThrow::Pay();
    EXPECT_EQ(thrown.value, 4) << "the first throw ends well";
    ASSERT_TRUE(thrown.gift);
    EXPECT_GE(thrown.gift->quantity, 8);
    const int gems = ItemManager::Gems();
    KillAndReturn();
    EXPECT_EQ(DiceTickets::Count(), 0);
    EXPECT_EQ(DiceThrow::PlayerPosition(), 4);
    EXPECT_EQ(ItemManager::Gems(), gems + thrown.gift->quantity);
    KillAndReturn();
    EXPECT_EQ(ItemManager::Gems(), gems + thrown.gift->quantity) << "once";
    EXPECT_FALSE(DiceThrow::CanPay());
}

TEST_F(DiceRollTest, EachStallBringsWhatItSays) {
    for (int i = 0; i < 100; ++i) {
        const int coins = ThrowFrom(0, 1).gift->quantity;
        EXPECT_TRUE(coins >= 2 && coins <= 5) << coins;
    }
    EXPECT_EQ(ThrowFrom(0, 2).gift->type, GiftType::BOMB);
    EXPECT_EQ(ThrowFrom(0, 3).gift->type, GiftType::COLORFUL) << "by a jump";
    EXPECT_FALSE(ThrowFrom(10, 3).gift);
    EXPECT_EQ(DiceThrow::PlayerPosition(), 0) << "home";
    EXPECT_EQ(ThrowFrom(5, 4).shots, 3);
    ThrowFrom(12, 4);
    EXPECT_EQ(ExtraShots::PutIntoNewLevel(), 3) << "one stall's shots are enough for a level";
    const auto collected =
        ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(DiceThrow::REWARDS_COLLECTED);
    EXPECT_EQ(collected, (std::vector{1, 2, 6, 9, 16}));
}

TEST_F(DiceRollTest, ABoosterThatIsLockedIsReplacedForGood) {
    Reach(40); // the fireball comes later
    const GiftType instead = ThrowFrom(12, 5).gift->type;
    EXPECT_NE(instead, GiftType::FIREBALL);
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(ThrowFrom(12, 5).gift->type, instead);
    EXPECT_EQ(DiceThrow::StallAt(17).booster, instead) << "and it looks like that";
    Reach(60);
    EXPECT_EQ(ThrowFrom(12, 5).gift->type, GiftType::FIREBALL);
}

// --- Tickets

TEST_F(DiceRollTest, WonTicketsEndAtFiveButBoughtOnesAllCount) {
    HaveTickets(4);
    DiceTickets::Won("WinScreen", 3);
    EXPECT_EQ(DiceTickets::Count(), 5);
    DiceTickets::Gift("SubscriptionFreeRewards", 3);
    EXPECT_EQ(DiceTickets::Count(), 8);
    DiceTickets::Won("WinScreen");
    EXPECT_EQ(DiceTickets::Count(), 8) << "none is taken away";
    DiceTickets::Gift("Testing", 200);
    EXPECT_EQ(DiceTickets::Count(), 100);
    Buy(DiceRollEventManager::ROYALE_DICE, StorePayment::Tomorrow);
    EXPECT_EQ(DiceTickets::Count(), 100);
    app->PassTime(TimeSpan::FromDays(2));
    KillAndReturn();
    EXPECT_EQ(DiceTickets::Count(), 105) << "whatever is on the screen when it is paid";
}

TEST_F(DiceRollTest, TheMakersHearOfTicketsLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { DiceTickets::Gift("Shop", 2); }, R"(DiceRollAddTicket Placement="Shop" value=2)"}};
    ExpectTold(*app, REPORTS);
    const auto& events = app->Service<Analytics>().Events();
    DiceTickets::Spend();
    EXPECT_EQ(ToText(events.back()), "TicketSpent");
    Buy(DiceRollEventManager::ROYALE_DICE);
    const auto bought = std::ranges::find(events, "DiceRollTicketPurchase", &AnalyticsEvent::name);
    ASSERT_NE(bought, events.end());
    EXPECT_EQ(ToText(*bought, COMMON_FACTS), R"(DiceRollTicketPurchase DiceRollIapOnly="IAPOnly")");
}

TEST_F(DiceRollTest, ATicketCostsCoinsOrAVideoEveryHalfHour) {
    using PopUp = DiceRollEventRunsOfTicketPopup;
    for (const auto& [factor, cost] : {std::pair(1, 30), {5, 150}, {8, 210}}) {
        Store().SetInt(PopUp::COIN_TICKET, factor);
        EXPECT_EQ(PopUp::CostOfTicket(), cost);
    }
    Store().SetInt(PopUp::COIN_TICKET, 1);
    Store().SetInt(ItemManager::PP_KEY_GEMS, 40);
    HaveTickets(0);
    EXPECT_TRUE(PopUp::BuyTicket());
    EXPECT_FALSE(PopUp::BuyTicket());
    EXPECT_EQ(DiceTickets::Count(), 1);
    EXPECT_EQ(ItemManager::Gems(), 10);

    EXPECT_EQ(PopUp::TimeToWait(), TimeSpan());
    ZibObscuredPrefs::SetDate(PopUp::TICKET_AD_TIME, app->DeviceTime() - TimeSpan::FromMinutes(10));
    EXPECT_NEAR(PopUp::TimeToWait().TotalSeconds(), 20 * 60, 5);
    ZibObscuredPrefs::SetDate(PopUp::TICKET_AD_TIME, app->DeviceTime() + TimeSpan::FromDays(400));
    EXPECT_LE(PopUp::TimeToWait().TotalSeconds(), 30 * 60) << "a clock was wrong";
}

// --- The screens

TEST_F(DiceRollTest, TheFirstVisitLeadsFromTheInvitationToTheNextLevel) {
    LetGreet({MapStep::DiceRollStart});
    GoToMap();
    Tap("DiceRollEventEntryPopup/Card/PlayButton");
    StepSeconds(3);
    Tap("GoOn");
    StepSeconds(1);
    ASSERT_TRUE(IsSeen("HandAtRoll"));
    Tap("RollButton");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("DiceRollEventRunsOutOfTicketPopup/Card"); }, 15));
    StepSeconds(1);
    Tap("DiceRollEventRunsOutOfTicketPopup/Card/CloseButton");
    StepSeconds(2);
    ASSERT_TRUE(IsSeen("HandAtLeave"));
    Tap("LeaveButton");
    StepSeconds(2);
    EXPECT_FALSE(DiceRollEventGameplayPopup::IsOpen());
    EXPECT_TRUE(IsSeen("PreLevelPopUp"));
}

TEST_F(DiceRollTest, TwoFingersMakeTheFairSmallerUnlessAPopUpLiesAboveIt) {
    KnowTheFair();
    OpenFair();
    const Ref<Object> board = app->world.Find<DiceRollPanZoomCamera>()->board;
    const Vec2 screen = app->ScreenSize();
    const auto pinch = [&] {
        const auto at = [&](float x) { return Vec2(x, 0.45f) * screen; };
        app->input.TouchDown(0, at(0.1f));
        app->input.TouchDown(1, at(0.9f));
        for (float part = 0; part < 0.3f; part += 0.02f) {
            StepSeconds(0.02);
            app->input.TouchMove(0, at(0.1f + part));
            app->input.TouchMove(1, at(0.9f - part));
        }
        StepSeconds(0.1);
        app->input.TouchUp(1, at(0.6f));
        StepSeconds(0.1);
        const float x = board->AnchoredPosition().x;
        app->input.TouchMove(0, at(0.41f));
        StepSeconds(0.1);
        EXPECT_NEAR(board->AnchoredPosition().x, x, 0.05f * screen.x) << "it leaps to the other finger";
        app->input.TouchUp(0, at(0.41f));
        StepSeconds(0.1);
    };
    Tap("InfoButton");
    StepSeconds(1);
    pinch();
    EXPECT_EQ(board->LocalScale().x, 1);
    Tap("GoOn");
    StepSeconds(1);
    pinch();
    EXPECT_LT(board->LocalScale().x, 0.8f);
    Tap("RollButton");
    StepSeconds(0.5);
    EXPECT_EQ(board->LocalScale().x, 1) << "a throw brings the pawn into sight";
}

TEST_F(DiceRollTest, ASixMayBringAnotherThrowForAVideoThatNoKillTakesAway) {
    KnowTheFair();
    HaveTickets(0);
    OpenFair();
    Store().SetInt(DiceThrow::PLAYER_POSITION, 6); // the next six leads to a stall without anything
    DiceRollEventGameplayPopup::DiceRollTestTool(6);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("DiceRollEventExtraDiceRollPopup/Card"); }, 20));
    StepSeconds(1);
    Tap("DiceRollEventExtraDiceRollPopup/Card/Video");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }, 20));
    StepSeconds(0.3);
    KillAndReturn();
    EXPECT_TRUE(DiceThrow::IsFree());
    OpenFair();
    Tap("RollButton");
    EXPECT_FALSE(DiceThrow::IsFree());
    EXPECT_EQ(DiceTickets::Count(), 0);
}

} // namespace

class TicketFromLevels : public Ending {};

TEST_F(TicketFromLevels, ComesWithEachSixthToEighthWinOfANewLevel) {
    app->obscuredStore->SetInt("MaxUnlockedLevel", 40);
    KillAndRestart();
    Start(PLAIN_LEVEL);
    app->obscuredStore->SetInt("MaxUnlockedLevel", 40);
    const auto next = [] { return DiceRollEventManager::Instance()->GetNextLevelForDiceRollTicket(); };
    for (int wins = 0; wins < 5; ++wins) {
        const int promised = next(), first = UnlockManager::MaxLevelUnlocked();
        EXPECT_TRUE(promised - first >= 5 && promised - first <= 7) << promised - first;
        for (int level = first; level <= promised; ++level) {
            if (level == first + 3) { // enough for today
                KillAndRestart();
                Start(PLAIN_LEVEL);
                app->obscuredStore->SetInt("MaxUnlockedLevel", level);
            }
            EXPECT_EQ(next(), promised) << level;
            EXPECT_EQ(DiceRollEventManager::Instance()->CheckForNextLevelGiveTicket(), level == promised);
            WonLevel won{.level = level, .isNewest = true};
            LevelNews::Kept(Play(), won);
            app->obscuredStore->SetInt("MaxUnlockedLevel", level + 1);
            LevelNews::Won(WinStep::Newest)(won);
        }
        EXPECT_EQ(DiceTickets::Count(), std::min(2 + wins, DiceTickets::MostWon()));
    }
}

} // namespace orbrush
