// The weekend's wager: one stake for a row of levels, and one prize.

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/events/wager/wager_event_popup.h"
#include "game/events/wager/wager_level.h"
#include "game/events/wager/wager_reminders.h"
#include "game/events/wager/wager_reports.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/progress/played_level.h"
#include "game/text/row_ids.h"
#include "platform/notifications/notification_list.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"
#include "tests/support/told_videos.h"

namespace orbrush {
namespace {

class Wager : public MapTest { // the game begins on a Monday at ten
protected:
    Wager() {
        Reach(60);
        app->PassTime(TimeSpan::FromDays(5)); // Saturday
        Hold(WagerEventData::Begin(3, 2, 40));
    }
    static WagerEventManager& Manager() { return *WagerEventManager::Instance(); }
    void Hold(const WagerEventData& event) {
        ZibJsonConvert::SerializeObscuredPrefs(WagerEventManager::PP_DATA_KEY, std::optional(event));
        StartAgain();
    }
    void StartAgain() { // as the game does it
        Kill();
        Prepare();
        GoldPiggyBankManager::Instance();
        Manager();
        PlayedLevel::End(LevelEnd::Killed);
    }
    void Play(LevelEnd end) {
        Manager().Play();
        PlayedLevel::End(end);
    }
    static void SellPiggyBanks() { GoldPiggyBankManager::Instance()->CreateNewPiggyBank(0, 100, false); }
};

TEST_F(Wager, OneStakeHoldsForTheWholeRowWhichPaysOnce) {
    const int coins = ItemManager::Gems();
    ASSERT_TRUE(Manager().Pay());
    EXPECT_FALSE(Manager().Pay());
    for (int level = 0; level < 3; ++level) {
        Play(LevelEnd::Won);
        StartAgain();
    }
    EXPECT_EQ(ItemManager::Gems(), coins - 40);
    EXPECT_EQ(Manager().Event()->Attempts, 0);
    const std::optional<GiftReward> prize = Manager().Settle();
    ASSERT_TRUE(prize);
    EXPECT_EQ(prize->quantity, 80);
    StartAgain();
    EXPECT_TRUE(PendingGifts::Has(prize->Id));
    EXPECT_FALSE(Manager().Settle());
    EXPECT_TRUE(Manager().CanStartEvent()) << "five levels follow";
    EXPECT_GT(Manager().GetWonRemainingTime(), TimeSpan::FromMinutes(119)) << "though not at once";
}

TEST_F(Wager, AKilledLevelIsALostAttemptAndHalfOfItsStakeIsSavedOnce) {
    SellPiggyBanks();
    Manager().Pay();
    Play(LevelEnd::Won);
    Manager().Play();
    StartAgain();
    EXPECT_EQ(Manager().Event()->Attempts, 1);
    EXPECT_EQ(Manager().Event()->CurrentLevel, 1);
    EXPECT_FALSE(Manager().Event()->Entered);
    const std::optional<GiftReward> half = Manager().TakeHalfStake();
    ASSERT_TRUE(half);
    EXPECT_EQ(half->quantity, 20);
    StartAgain();
    EXPECT_TRUE(PendingGifts::Has(half->Id));
    EXPECT_FALSE(Manager().TakeHalfStake());
}

TEST_F(Wager, AClockThatIsSetBackDoesNotLoseTheStake) {
    Manager().Pay();
    Play(LevelEnd::Won);
    app->PassTime(TimeSpan::FromDays(-30));
    EXPECT_FALSE(Manager().Event()->IsLost());
    StartAgain();
    app->PassTime(TimeSpan::FromDays(30));
    StartAgain();
    EXPECT_TRUE(Manager().Event()->Entered);
}

TEST_F(Wager, ThreeLostAttemptsEndItForThreeHours) {
    ItemManager::Instance()->AddGems(100, ReasonLabel::WagerEvent);
    for (int attempt = 0; attempt < 3; ++attempt) {
        EXPECT_TRUE(Manager().Pay());
        Play(LevelEnd::Lost);
    }
    EXPECT_FALSE(Manager().Pay());
    EXPECT_TRUE(Manager().Event()->IsLost());
    EXPECT_FALSE(Manager().Settle()) << "nothing is won";
    EXPECT_FALSE(Manager().CanStartEvent());
    app->PassTime(TimeSpan::FromHours(3.1));
    EXPECT_TRUE(Manager().CanStartEvent());
}

TEST_F(Wager, ItsEndIsNewsOnlyToWhoHasPaid) {
    LetGreet({MapStep::WagerResult});
    for (const bool isPaid : {false, true}) {
        Hold(WagerEventData::Begin(3, 2, 40));
        WagerReminders::Instance()->Renew();
        if (isPaid)
            Manager().Pay();
        const std::vector<Notification> waiting = NotificationFile(saves.Path()).Read().all;
        EXPECT_EQ(
            std::ranges::count(waiting, TextStrings::Get(rowIds::ID_WAGER_NOTIF_ENDED), &Notification::text),
            isPaid);
        app->PassTime(TimeSpan::FromDays(7));
        OpenMap(5);
        EXPECT_EQ(bool(app->world.Find<WagerEventPopup>()), isPaid);
        EXPECT_EQ(Manager().Event()->EndPopupShown, !isPaid) << "settled, or to be closed";
        EXPECT_EQ(Manager().CanStartEvent(), !isPaid) << "nobody waits for what he hasn't lost";
    }
}

TEST_F(Wager, RemindsOfNoSaturdayOnWhichItCannotBegin) {
    const auto isReminderWaiting = [this] {
        const std::vector<Notification> waiting = NotificationFile(saves.Path()).Read().all;
        return std::ranges::count(waiting, TextStrings::Get(rowIds::ID_WAGER_NOTIF_BEGUN),
                                  &Notification::text) == 1;
    };
    app->PassTime(TimeSpan::FromDays(5)); // Thursday
    WagerReminders::Instance()->Renew();
    EXPECT_TRUE(isReminderWaiting());
    PiggyBankManager::Instance()->Initialize(); // for three days, in which the stake's bank is closed
    EXPECT_FALSE(isReminderWaiting());
    app->PassTime(TimeSpan::FromDays(3.1));
    WagerReminders::Instance()->Renew();
    EXPECT_TRUE(isReminderWaiting()) << "of the next one";

    SellPiggyBanks();
    GoldPiggyBankManager& bank = *GoldPiggyBankManager::Instance();
    bank.AddCoins(99);
    EXPECT_TRUE(isReminderWaiting());
    bank.AddCoins(1);
    EXPECT_FALSE(isReminderWaiting()) << "a full one closes when its last offer is declined";
    bank.OnPiggyPurchaseSuccess(100);
    EXPECT_TRUE(isReminderWaiting());
    bank.AddCoins(200);
    app->PassTime(TimeSpan::FromHours(1.1));
    bank.CloseBank();
    EXPECT_TRUE(isReminderWaiting()) << "it opens again before";
}

TEST_F(Wager, AStakeOutlivesAClockThatWasWrong) {
    for (const double days : {2.5, 400.0}) {
        SCOPED_TRACE(days);
        const int attempts = Manager().Event()->Attempts;
        ASSERT_TRUE(Manager().Pay());
        Play(LevelEnd::Won);
        app->ShiftDeviceTime(TimeSpan::FromDays(-days));
        EXPECT_FALSE(Manager().Event()->IsLost());
        StartAgain();
        ASSERT_TRUE(Manager().Event());
        EXPECT_EQ(Manager().Event()->CurrentLevel, 2);
        Play(LevelEnd::Lost);
        EXPECT_EQ(Manager().Event()->Attempts, attempts + 1);
        EXPECT_LT(Manager().GetRemainingTime(), TimeSpan::FromDays(2));
    }
    app->PassTime(TimeSpan::FromDays(3));
    EXPECT_FALSE(Manager().IsWagerWeekend());
}

TEST_F(Wager, TheStakeIsHalfOfWhatTheLastLevelsEarnedWithinLimits) {
    const std::pair<int, int> cases[] = {{0, 15}, {30, 15}, {32, 16}, {600, 300}, {1100, 500}};
    for (const auto& [earned, stake] : cases) {
        app->obscuredStore->SetInt(ItemManager::PP_KEY_EARNING_BY_LEVEL + std::to_string(41), earned);
        app->obscuredStore->SetInt(ItemManager::PP_KEY_EARNING_BY_LEVEL + std::to_string(40), 5000);
        EXPECT_EQ(WagerEventManager::EntryCost(), stake) << earned;
    }
}

TEST_F(Wager, AVideoSparesTheWaitForTheNextRowAlsoWhenTheGameIsKilledBehindIt) {
    Manager().Pay();
    for (int level = 0; level < 3; ++level)
        Play(LevelEnd::Won);
    Manager().Settle();
    EXPECT_GT(Manager().GetWonRemainingTime(), TimeSpan());
    OpenMap();
    ToldVideos::Begin().isKilled = true;
    WagerEventPopup::Open();
    app->world.FindAll<WagerEventPopup>(true).front()->OnWatchAdButtonClick();
    StartAgain();
    EXPECT_EQ(Manager().GetWonRemainingTime(), TimeSpan());
}

TEST_F(GameTest, TheMakersHearOfWagersLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendWagerResult(2, 100, 5, "Won"); },
         R"(Wager Attempts=2 Max_Level=5 Coin_Won=100 Result="Won")"},
        {[] { SendWagerLevelHit(3, LEVEL_REPORT, "x2"); },
         R"(Wager_Levelup ReportingLevel="9000012" ActualLevel="0012" Name="Wager_3" Result="Win" Balls=31 Score=4200)"
         R"( Time=62.5 ModeType="x2" value=4.99)"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
