#include "engine/draw/pictures.h"
#include "game/daily/daily_login_manager.h"
#include "game/daily/login_days.h"
#include "game/daily/scratch/scratch_card_handler.h"
#include "game/daily/scratch/scratch_mask.h"
#include "game/daily/video_panels.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/map/map_ui.h"
#include "game/spare/daily/missing_day.h"
#include "game/ui/popup/frost_overlay.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/told_videos.h"
#include "tools/driver/finder.h"

#include <limits>
#include <map>

namespace orbrush {
namespace {

class DailyLogin : public MapTest {
protected:
    static constexpr double COLLECTED = 12; // seconds from the map's opening

    DailyLogin() {
        LetGreet({MapStep::DailyReward});
        DailyLoginManager::JoinMap();
        Reach(40);
    }
    void SetDay(int day, int set = 0) {
        app->obscuredStore->SetInt(LoginDays::PP_KEY_CURRENT_DAY_OF_WEEK, day);
        app->obscuredStore->SetInt(LoginDays::PP_KEY_SET_COUNTER, set);
    }
    void KillAndPrepare() {
        machineClock = app->ReadMachineClock();
        Kill();
        Prepare();
        DailyLoginManager::JoinMap();
    }
    void SetClock(double days) { startsAt = startsAt + TimeSpan::FromDays(days); }
    int Gems() { return ItemManager::Gems(); }
    int Owned() {
        int all = Gems();
        for (BoostType boost :
             {BoostType::Bomb, BoostType::Magic, BoostType::ThunderBubble, BoostType::Fireball})
            all += BoostManager::Instance()->GetBoostCount(boost);
        return all;
    }
    Ref<ScratchCardHandler> Card() {
        const Ref<Object> card = FindSeen("ScratchCard");
        return card ? card->GetAbove<ScratchCardHandler>() : nullptr;
    }
};

TEST_F(DailyLogin, AGiftThatIsDueLeadsToItsPageAndBack) {
    const int before = Gems();
    OpenMap(3.5);
    EXPECT_EQ(MapUI::Instance()->selectedScreen, MapScreen::GIFT);
    StepSeconds(COLLECTED);
    EXPECT_EQ(MapUI::Instance()->selectedScreen, MapScreen::MAP);
    EXPECT_EQ(Gems(), before + 5);
    EXPECT_EQ(LoginDays::CurrentDay(), 2);
    OpenMap(COLLECTED);
    EXPECT_EQ(Gems(), before + 5) << "once a day";
    Reach(13);
    app->PassTime(TimeSpan::FromDays(2));
    EXPECT_FALSE(DailyLoginManager::IsRewardReady()) << "from level 14 on";
}

TEST_F(DailyLogin, ADayThatTheWeekDoesNotHavePaysAsItsLast) {
    SetDay(std::numeric_limits<int>::max());
    const int before = Owned();
    OpenMap(COLLECTED);
    EXPECT_EQ(Owned(), before + 21);
    EXPECT_EQ(LoginDays::CurrentDay(), 1);
}

TEST_F(DailyLogin, WhoOpensThePageHimselfStaysThere) {
    LetGreet({});
    const int before = Gems();
    OpenMap(3.5);
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    StepSeconds(COLLECTED);
    EXPECT_EQ(Gems(), before + 5);
    EXPECT_EQ(MapUI::Instance()->selectedScreen, MapScreen::GIFT);
}

TEST_F(DailyLogin, AGiftThatFallsDueWaitsForThePlayerOnItsPage) {
    LetGreet({});
    const int before = Owned();
    OpenMap(3.5);
    const auto wait = [&](double hours) {
        app->PassTime(TimeSpan::FromHours(hours));
        StepSeconds(COLLECTED);
        return Owned() - before;
    };
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    EXPECT_EQ(wait(0), 5);
    MapUI::Instance()->ShowPanel(MapScreen::MAP);
    EXPECT_EQ(wait(25), 5) << "nobody would see it";
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    EXPECT_EQ(wait(0), 5 + 1);
    EXPECT_EQ(wait(25), 5 + 1 + 5) << "the page was left open";
}

/// The fifth day brings a scratch card, too, and the seventh two gifts.
TEST_F(DailyLogin, ItPaysOnceWheneverTheGameIsKilled) {
    for (const int day : {5, 7})
        for (const double moment : {1.0, 2.5, 3.5, 4.0, 4.5, 5.5, 8.0}) {
            app->obscuredStore->DeleteAll();
            KillAndPrepare();
            Reach(40);
            SetDay(day);
            const int before = Owned();
            OpenMap(moment);
            KillAndPrepare();
            OpenMap(COLLECTED);
            KillAndPrepare(); // with the card in sight, maybe
            OpenMap(COLLECTED);
            const int won = Owned() - before;
            if (day == 5)
                EXPECT_TRUE(won >= 13 && won <= 28) << moment << ": 10 coins, and 3 to 18 things of the card";
            else
                EXPECT_EQ(won, 21) << moment;
            EXPECT_TRUE(PendingGifts::All().empty()) << moment;
            EXPECT_EQ(LoginDays::CurrentDay(), day == 5 ? 6 : 1) << moment;
            EXPECT_EQ(LoginDays::SetCounter(), day == 5 ? 0 : 1) << moment;
        }
}

TEST_F(DailyLogin, TheDevicesClockNeitherGivesTwiceNorLocksOut) {
    const auto restart = [&](double clockMoves, const std::string& boot) {
        machineClock = {boot, app->ReadMachineClock().running};
        startsAt = app->DeviceTime() + TimeSpan::FromDays(clockMoves);
        app->End();
        app.reset();
        app = Start();
        Prepare();
    };
    EXPECT_TRUE(LoginDays::IsRewardReady()) << "at first";
    LoginDays::MarkRewardTaken();
    for (const double days : {1.5, -400.0, 800.0}) {
        restart(days, "this time");
        EXPECT_FALSE(LoginDays::IsRewardReady()) << days;
        EXPECT_LE(LoginDays::TimeLeft().TotalHours(), 24) << days;
    }
    app->PassTime(TimeSpan::FromHours(24.1));
    EXPECT_TRUE(LoginDays::IsRewardReady()) << "whatever the clock says";

    LoginDays::MarkRewardTaken();
    restart(-30, "after the machine was switched off");
    EXPECT_FALSE(LoginDays::IsRewardReady());
    app->PassTime(TimeSpan::FromHours(24.1));
    EXPECT_TRUE(LoginDays::IsRewardReady()) << "no month is lost";
}

TEST_F(DailyLogin, LockedBoostersBecomeOthers) {
    const auto gifts = [](int set) {
        std::string all;
        for (const auto& day : LoginDays::GetDailyLoginGifts(set))
            for (const GiftReward& gift : day)
                all += std::to_string(gift.quantity) + NameOf(gift.type) + " ";
        return all;
    };
    EXPECT_EQ(gifts(0), "5GEMS 1THUNDER 5GEMS 1COLORFUL 10GEMS 1THUNDER 20GEMS 1COLORFUL ");
    EXPECT_EQ(gifts(7), gifts(0));
    Reach(9); // no thunder and no fireball yet
    EXPECT_EQ(gifts(2), "5GEMS 1BOMB 5GEMS 1COLORFUL 10GEMS 1BOMB 30GEMS 1THUNDER ");
}

TEST_F(DailyLogin, WhatWinsIsOnMoreItemsThanAnythingElse) {
    for (int round = 0; round < 200; ++round) {
        ScratchCardRewardSO rewards;
        const ScratchCardGiftItem win = rewards.GetReward();
        const std::vector<GiftReward> gifts = ScratchCardRewardSO::GenerateGifts(win, 9);
        ASSERT_EQ(gifts.size(), 9u);
        std::map<GiftType, int> counts;
        int total = 0;
        for (const GiftReward& gift : gifts) {
            ++counts[gift.type];
            total += gift.type == win.type ? gift.quantity : 0;
        }
        EXPECT_EQ(total, rewards.GetTotalRewardsQuantity());
        for (const auto& [type, count] : counts)
            EXPECT_TRUE(type == win.type ? count >= 3 : count < counts[win.type]) << NameOf(type);
    }
}

TEST_F(DailyLogin, TheFingerRubsTheCoverAway) {
    ScratchMask mask(app->pictures->Find("scratch/cover"), app->pictures->Find("scratch/eraser"));
    EXPECT_EQ(mask.Percent(), 0);
    mask.CutLine({0.02f, 0.5f}, {0.98f, 0.5f}); // as fast as that
    const Pixels left = PixelsOf(mask.Left());
    for (int x = left.width / 20; x < left.width * 19 / 20; ++x)
        ASSERT_EQ(left.At(x, left.height / 2), 0u) << "a gap at " << x;
    EXPECT_NE(left.At(left.width / 2, left.height / 10), 0u);
    EXPECT_GT(mask.Percent(), 15);
    EXPECT_LT(mask.Percent(), 45);
    for (float y = 0; y <= 1; y += 0.05f)
        mask.CutLine({0, y}, {1, y});
    EXPECT_EQ(mask.Percent(), 100);
}

TEST_F(DailyLogin, AScratchedCardHandsOverWhatItKept) {
    SetDay(5);
    OpenMap(7);
    const std::vector<GiftReward> kept = PendingGifts::All();
    ASSERT_EQ(kept.size(), 1u) << "the prize, while the card is covered";
    const int before = Owned();
    for (float y = 380; y <= 920; y += 45) { // of 1280
        Swipe(y, y + 20, 2);
        app->input.TouchDown(0, {90, y});
        Step();
        for (float x = 90; x <= 630; x += 45) {
            app->input.TouchMove(0, {x, y});
            Step();
        }
        app->input.TouchUp(0, {630, y});
        Step();
    }
    StepSeconds(5);
    EXPECT_EQ(Owned(), before) << "it waits for the player";
    const Ref<ScratchCardHandler> card = Card();
    ASSERT_TRUE(card && card->panelScratchCardWinView);
    card->OnClose();
    card->OnClose();
    StepSeconds(COLLECTED);
    EXPECT_EQ(Owned(), before + kept.front().quantity);
    EXPECT_TRUE(PendingGifts::All().empty());
    EXPECT_EQ(MapUI::Instance()->selectedScreen, MapScreen::MAP);
    EXPECT_FALSE(Card());
}

TEST_F(DailyLogin, OnlyWhoStillLooksAtAGiftIsOfferedItOnceMore) {
    LetGreet({});
    OpenMap(3.5);
    ToldVideos::Begin();
    for (const bool stays : {true, false}) {
        MapUI::Instance()->ShowPanel(MapScreen::GIFT);
        StepSeconds(3.5);
        if (!stays)
            MapUI::Instance()->ShowPanel(MapScreen::MAP);
        StepSeconds(2.5);
        EXPECT_EQ(bool(FindSeen("DoubleUp")), stays);
        StepSeconds(COLLECTED);
        app->PassTime(TimeSpan::FromHours(25));
        MapUI::Instance()->ShowPanel(MapScreen::MAP);
        StepSeconds(1);
    }
}

TEST_F(DailyLogin, VideosDoubleAGiftAndSaveAMissedDay) {
    OpenMap(COLLECTED);
    ToldVideos& videos = ToldVideos::Begin();

    const Ref<DailyRewardDoubleUp> doubleUp =
        app->templates.Make("daily/DoubleUpScreen")->GetBelow<DailyRewardDoubleUp>(true);
    const std::vector<GiftReward> gifts = {GiftReward(GiftType::GEMS, 20), GiftReward(GiftType::BOMB)};
    for (const auto& [isTaken, pays, won] :
         {std::tuple(true, true, 21), {true, false, 0}, {false, true, 0}}) {
        videos.pays = pays;
        const int before = Owned();
        int over = 0;
        doubleUp->Show(gifts, [&] { ++over; });
        StepSeconds(4.8);
        EXPECT_EQ(over, 0);
        if (isTaken) {
            doubleUp->DoubleUp();
            doubleUp->DoubleUp();
        }
        StepSeconds(6);
        EXPECT_EQ(Owned() - before, won);
        EXPECT_EQ(over, 1) << "and the player goes on";
    }

    const Ref<DailyRewardMissingDayHandler> missing =
        app->templates.Make("daily/MissingDayScreen")->GetBelow<DailyRewardMissingDayHandler>(true);
    for (const bool pays : {true, false}) {
        std::string ends;
        videos.pays = pays;
        missing->Show([&] { ends += "saved "; }, [&] { ends += "reset "; });
        StepSeconds(1);
        missing->SecureMissingDay();
        StepSeconds(1);
        missing->Reset();
        StepSeconds(1);
        EXPECT_EQ(ends, pays ? "saved " : "reset ");
    }
}

} // namespace
} // namespace orbrush
