// The duels: who gains when, on which days, and what they pay.

#include "engine/store/obscured_store.h"
#include "game/core/store/setting.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/star_duel/opponent_rules.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/events/star_duel/star_duel_reports.h"
#include "game/level/ending/pending_win.h"
#include "game/reminders/local_notifications.h"
#include "game/text/row_ids.h"
#include "platform/notifications/notification_list.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using namespace StarDuel;

class Duels : public MapTest { // the game begins on a Monday at ten
protected:
    Duels() { Reach(80); }
    StarDuelController& Duel() { return *StarDuelController::Instance(); }
    void Pass(double hours) { app->PassTime(TimeSpan::FromHours(hours)); }
    void Earn(int stars) {
        for (int i = 0; i < stars; ++i)
            Duel().AddMyStarForTesting();
    }
    /// The last bubble goes now, and the level is saved later.
    void WinNewLevel(double hoursLater = 0) {
        const EventType duel = Duel().IsEventLive() ? Duel().Event_Type() : EventType::None;
        PendingWin::Store({.level = UnlockManager::MaxLevelUnlocked(),
                           .playCount = 2,
                           .isNewest = true,
                           .brought = {{StarDuelController::DUEL, int(duel)}}});
        Pass(hoursLater);
        PendingWin::Complete();
    }
};

TEST_F(Duels, AnOpponentGainsOnlyWithinTheirReach) {
    struct Case {
        BotType type;
        EventType event;
        OpponentRules::Scores scores;
        int least, most; // over many tries
    };
    using enum BotType;
    constexpr EventType STARS = EventType::StarDuel, PINS = EventType::GoldPinDuel;
    for (const Case& each : {
             Case{Chaser_Active, STARS, {.player = 0, .bot = 0}, 0, 0},
             Case{Chaser_Active, STARS, {.player = 100, .bot = 119}, 2, 3},
             Case{Chaser_Active, STARS, {.player = 5, .bot = 6}, 0, 0},
             Case{Chaser_Active, STARS, {.player = 5, .bot = 0, .session = 50}, 0, 0},
             Case{Chaser_Active, PINS, {.player = 5, .bot = 0, .session = 19}, 0, 1},
             Case{Chaser_Good, STARS, {.player = 7, .bot = 8}, 0, 3}, // by a coin
             Case{Chaser_Good, STARS, {.player = 20, .bot = 21}, 1, 3},
             Case{Passive, STARS, {.player = 3, .bot = 3}, 0, 0},
             Case{Passive, STARS, {.player = 4, .bot = 3}, 1, 2},
         }) {
        int least = 100, most = 0;
        for (int i = 0; i < 200; ++i) {
            const int gain = OpponentRules::Gain(each.type, each.event, each.scores);
            least = std::min(least, gain);
            most = std::max(most, gain);
        }
        EXPECT_EQ(least, each.least) << int(each.type) << " " << each.scores.player << ":" << each.scores.bot;
        EXPECT_EQ(most, each.most) << int(each.type) << " " << each.scores.player << ":" << each.scores.bot;
    }
    EXPECT_EQ(OpponentRules::TotalAfterRest(Chaser_Active, STARS, 7, 0), 8);
    EXPECT_EQ(OpponentRules::TotalAfterRest(Passive, STARS, 7, 9), 9) << "nobody loses any";
}

TEST_F(Duels, AnOpponentNeverLooksLikeThePlayer) {
    for (int face = 0; face < 40; ++face) {
        ZibSetting::Instance()->userSetting.AvtaarId = face % 5;
        EXPECT_NE(OpponentData::Invent().AvtaarId, face % 5);
    }
}

TEST_F(Duels, EachDayHasItsOwn) {
    const EventType days[] = {EventType::StarDuel, EventType::GoldPinDuel, EventType::None,
                              EventType::StarDuel, EventType::GoldPinDuel, EventType::None,
                              EventType::None};
    for (const EventType day : days) {
        EXPECT_EQ(StarDuelController::GetCurrentEvent(), day);
        EXPECT_EQ(Duel().CanShowEventStartPopUp(), day != EventType::None);
        if (day != EventType::None)
            Duel().CancelEvent(); // "not now" holds until the next one
        EXPECT_FALSE(Duel().CanShowEventStartPopUp());
        Pass(24);
    }
    Reach(79);
    EXPECT_FALSE(Duel().CanShowEventStartPopUp());
}

TEST_F(Duels, AWonDuelPaysOnceAndTwoMoreCanBePaidForOnItsDay) {
    ItemManager::Instance()->AddGems(100, ReasonLabel::Testing);
    for (const int prize : {50, 100, 100}) {
        prize == 50 ? Duel().StartEvent(false) : (void)Duel().PayAndStart();
        ASSERT_TRUE(Duel().IsEventLive());
        Earn(5);
        WinNewLevel(4.1);
        ASSERT_TRUE(Duel().CanShowEventEndPopUp());
        const std::optional<GiftReward> won = Duel().FinishEvent(false);
        ASSERT_TRUE(won);
        EXPECT_EQ(won->quantity, prize);
        EXPECT_FALSE(Duel().FinishEvent(false)) << "once";
        Kill();
        Prepare();
        EXPECT_TRUE(PendingGifts::Has(won->Id));
        if (prize == 50 && !Duel().CanShowPaidEventPopUp())
            GTEST_FAIL() << "another round";
    }
}

TEST_F(Duels, WhoIsAheadWithoutANewLevelHasNotWon) {
    Duel().StartEvent(false);
    Earn(5);
    Pass(5);
    EXPECT_FALSE(Duel().IsWon());
    WinNewLevel();
    Reach(90); // by another device
    EXPECT_FALSE(Duel().FinishEvent(false)) << "the new levels came too late";
}

TEST_F(Duels, AreWonAlsoWhenTheGameWasUpdatedMeanwhile) {
    Duel().StartEvent(false);
    Earn(5);
    Reach(83);
    std::string saved = app->obscuredStore->GetText(StarDuelController::PROGRESS);
    const std::string isNew = ",\"NewLevels\":0";
    ASSERT_NE(saved.find(isNew), saved.npos) << saved;
    app->obscuredStore->SetText(StarDuelController::PROGRESS, saved.erase(saved.find(isNew), isNew.size()));
    Kill();
    Prepare();
    EXPECT_TRUE(Duel().FinishEvent(false));
}

TEST_F(Duels, AreWonAtTheLastLevelOfAllAsAnywhere) {
    Reach(UnlockManager::LAST_LEVEL);
    WinNewLevel();
    Duel().StartEvent(false);
    Earn(5);
    WinNewLevel();
    ASSERT_TRUE(Duel().IsWon());
    Pass(5);
    WinNewLevel();
    WinNewLevel();
    EXPECT_EQ(Duel().GetLevelDifference(), 1) << "those that follow take nothing away";
    EXPECT_TRUE(Duel().FinishEvent(false));
}

TEST_F(Duels, RemindOnceEarlyAndOnceLateAndNotAfterTheirEnd) {
    const std::string ahead = TextStrings::Get(rowIds::ID_STAR_DUEL_NOTIFY_TITLE_BOT_LEAD_1),
                      behind = TextStrings::Get(rowIds::ID_STAR_DUEL_NOTIFY_TITLE_BOT_LEAD_2);
    const auto minutesAfterVisit = [&] {
        Kill();
        Prepare();
        Duel();
        LocalNotifications::Instance();
        OpenMap(3);
        for (const Notification& each : NotificationFile(saves.Path()).Read().all)
            if (each.largeIcon == "star_icon") {
                EXPECT_TRUE(each.title != ahead && each.title != behind) << "nobody is ahead";
                return int(std::round((each.fireTime - app->DeviceTime().ToUnix()) / 60));
            }
        return 0;
    };
    Duel().StartEvent(false);
    Earn(50);
    const struct {
        double hoursLater;
        int minutes; // until the reminder; 0 when none waits
    } VISITS[] = {{0, 120}, {1, 120}, {1.5, 45}, {0.5, 45}, {0.8, 0}};
    for (const auto& [hoursLater, minutes] : VISITS) {
        Pass(hoursLater);
        EXPECT_EQ(minutesAfterVisit(), minutes) << hoursLater;
    }
    Duel().FinishEvent(true);
    Pass(24 * 3);
    Duel().StartEvent(false);
    Pass(3.4);
    EXPECT_EQ(minutesAfterVisit(), 0) << "it would come after the end";
}

TEST_F(Duels, ARoundThatNobodyAnswersBlocksNothing) {
    Duel().StartEvent(false);
    Pass(5);
    Duel().FinishEvent(false);
    EXPECT_TRUE(Duel().CanShowPaidEventPopUp());
    EXPECT_FALSE(Duel().CanStartNewEvent());
    Pass(24);
    OpenMap();
    EXPECT_TRUE(Duel().CanShowEventStartPopUp()) << "on Tuesday it is about gold pins";
}

TEST_F(Duels, WhatIsOfferedOnFridayIsPlayedAlsoWhenThePlayerAnswersOnSaturday) {
    Pass(4 * 24); // Friday
    const EventType offered = StarDuelController::GetCurrentEvent();
    Pass(20);
    ASSERT_EQ(StarDuelController::GetCurrentEvent(), EventType::None);
    Duel().StartEvent(false, offered);
    EXPECT_EQ(Duel().Event_Type(), EventType::GoldPinDuel);
}

TEST_F(Duels, AClockThatWasWrongNeitherEndsADuelNorHoldsUpTheNext) {
    constexpr double A_YEAR = 52 * 7 * 24; // Monday again
    Pass(A_YEAR);
    Duel().StartEvent(false);
    Pass(-A_YEAR);
    OpenMap();
    EXPECT_TRUE(Duel().IsEventLive());
    EXPECT_FALSE(Duel().CanShowEventEndPopUp());
    Pass(25);
    Duel().FinishEvent(true);
    OpenMap();
    EXPECT_TRUE(Duel().CanShowEventStartPopUp()) << "on Tuesday";
}

TEST_F(GameTest, TheMakersHearOfDuelsLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendStarDuelBeginHit(true, 50); }, R"(StarDuel Result="Begin" Category="Start_50")"},
        {[] { SendGoldPinDuelBeginHit(false, 50); }, R"(GoldPinDuel Result="Cancel" Category="Start_50")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
