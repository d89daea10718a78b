#include "engine/net/http_client.h"
#include "game/economy/item_manager.h"
#include "game/level/ending/pending_win.h"
#include "game/map/map_ui.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/reminders/local_notifications.h"
#include "game/tournament/tourney_reports.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "platform/notifications/notification_list.h"
#include "tests/support/environment.h"
#include "tests/support/reports.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {
namespace {

constexpr const char *BOARDS = "/StarTourneyAPI/getLeaderboard", *SAVE = "/StarTourneyAPI/saveScore";

/// A player of level 60 who is in the tournament, which has begun on this Monday.
class TournamentTest : public ServiceFlowTest {
protected:
    TournamentTest() {
        makeTransport = [] { return MakeStandInWorld([] { return App().DeviceTime(); }); };
        Reach(60);
        ZibasTournamentManager::SetIsTourneyUnlocked();
        RestartGame();
    }
    ZibasTournamentManager& Tournament() { return *ZibasTournamentManager::Instance(); }

    void Win(int firstLevel, int count, int stars = 3) {
        for (int level = firstLevel; level < firstLevel + count; ++level) {
            PendingWin::Store({.level = level, .score = 1000, .stars = stars, .playCount = 3});
            PendingWin::Complete();
        }
    }
    /// Its minutes pass more quickly.
    bool Comes(const std::function<bool()>& test) {
        for (int minute = 0; minute < 3; ++minute) {
            if (WaitFor(test, 3))
                return true;
            Tournament().ZibUpdate();
        }
        return WaitFor(test, 10);
    }
    bool HasBoards() {
        return Comes([&] { return Tournament().IsLeagueLbValid() && !Tournament().IsFetching(); });
    }
    bool Knows(int stars) {
        return Comes([&] { return Tournament().GetStarOfPlayer() == stars; });
    }
    bool SeesPrizes() {
        const bool isSeen = Comes([&] { return IsSeen("TourneyReward/Collect"); });
        StepSeconds(1);
        return isSeen;
    }
    void KillGame() {
        Kill();
        OpenService();
        StartToHome(*app);
    }
    void OpenMap() {
        Tap("Home/PlayButton");
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1);
    }
};

} // namespace

TEST_F(TournamentTest, TellsOfStarsUntilTheServiceHasThem) {
    ASSERT_TRUE(HasBoards());
    EXPECT_EQ(service.Count("entries WHERE Skill = 60"), 1) << "the first look finds a league for that level";
    service.Ask({{"Path", SAVE}, {"Kind", "drop"}, {"After", true}}); // it has them, but nobody hears of that
    Win(10, 3);
    StepSeconds(3);
    EXPECT_EQ(Tournament().GetStarOfPlayer(), 0);
    KillGame();
    EXPECT_TRUE(Knows(9));
    EXPECT_FALSE(app->obscuredStore->HasKey(WaitingStars::PP_KEY));

    service.Ask({{"Path", SAVE}, {"Kind", "status"}, {"Code", 500}});
    Win(20, 1);
    EXPECT_TRUE(Knows(12)) << "without another level";
    Win(20, 1, 2);
    StepSeconds(3);
    EXPECT_EQ(Tournament().GetStarOfPlayer(), 12) << "a worse result tells nothing";
}

TEST_F(TournamentTest, KeepsItsBoardsWhenTheServiceFails) {
    ASSERT_TRUE(HasBoards());
    const std::string id = Tournament().Tourney()->TourneyId;
    for (const ServiceJson& trouble :
         std::vector<ServiceJson>{{{"Kind", "refuse"}, {"Code", 4}, {"Text", "no"}},
                                  {{"Kind", "status"}, {"Code", 500}},
                                  {{"Kind", "broken"}},
                                  {{"Kind", "empty"}}}) {
        ServiceJson asked = trouble;
        asked["Path"] = BOARDS;
        service.Ask(asked);
        StepSeconds(2);
        Tournament().RefreshLeaderboard(1);
        EXPECT_TRUE(Tournament().IsFetching());
        StepSeconds(2);
        EXPECT_FALSE(Tournament().IsFetching()) << trouble;
        EXPECT_TRUE(Tournament().IsLeagueLbValid()) << trouble;
        EXPECT_EQ(Tournament().Tourney()->TourneyId, id) << trouble;
    }
}

TEST_F(TournamentTest, SaysWhyTheWorldHasNoList) {
    ASSERT_TRUE(HasBoards());
    service.Ask({{"Path", BOARDS}, {"Kind", "status"}, {"Code", 500}, {"Times", 9}});
    Tournament().globalLb.reset();
    OpenMap();
    Tap("Tabs/Tourney");
    StepSeconds(1);
    Tap("Boards/World");
    EXPECT_TRUE(WaitFor([&] { return IsSeen("NoNetwork"); }, 5)) << "the network is there, but no answer";
}

TEST_F(TournamentTest, InvitesNobodyWhileItKnowsOfNone) {
    service.Ask({{"Path", BOARDS}, {"Kind", "broken"}, {"Times", 9}});
    OpenMap();
    Tap("Tabs/Tourney");
    EXPECT_TRUE(WaitFor([&] { return IsSeen("NoNetwork"); }, 5));
    EXPECT_FALSE(Tournament().Tourney());
}

TEST_F(TournamentTest, GoesOnWhenTheNetworkIsBack) {
    app->obscuredStore->SetBool(ZibasTournamentManager::TOURNEY_UNLOCK_KEY, false);
    OpenMap();
    app->http->SetOnline(false);
    StepSeconds(1);
    Tap("Tabs/Tourney");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("TourneyNoNetwork"));
    app->http->SetOnline(true);
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("TourneyNoNetwork"));
    EXPECT_TRUE(IsSeen("TourneyWelcome"));
    EXPECT_TRUE(HasBoards());
}

TEST_F(TournamentTest, ShowsThePlayersNewestStarsBeforeOthersWithAsMany) {
    ASSERT_TRUE(HasBoards());
    const int best = Tournament().leagueLb->Table[0].Score;
    Win(10, (best + 2) / 3 + 1);
    ASSERT_TRUE(Comes([&] { return Tournament().leagueLb->Rank == 1; }));
    EXPECT_EQ(Tournament().leagueLb->Table[0].Score, Tournament().GetStarOfPlayer());
    EXPECT_TRUE(Tournament().IsMyScoreOldOnLeaderboard);
    StepSeconds(2);
    Tournament().OnTourneyButtonTapped();
    EXPECT_TRUE(WaitFor([&] { return !Tournament().IsMyScoreOldOnLeaderboard; }));
    EXPECT_EQ(Tournament().leagueLb->Rank, 1);
}

TEST_F(TournamentTest, MeetsOtherPlayersInItsLeague) {
    ASSERT_TRUE(HasBoards());
    const ServicePlayer ada(service);
    ada.Call(SAVE, {{"CustomScore", {{"Stars", {{"12", 3}}}}},
                    {"PlayerData", {{"Name", "Ada <b>"}, {"AvtaarId", 4}, {"Country", "SE"}}},
                    {"Skill", 70}});
    StepSeconds(2);
    Tournament().RefreshLeaderboard(1);
    OpenMap();
    Tap("Tabs/Tourney");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Ada <b>\"")) << "as it was written";
}

TEST_F(TournamentTest, CountsStarsForTheWeekInWhichTheyWereWon) {
    ASSERT_TRUE(HasBoards());
    Win(10, 1);
    ASSERT_TRUE(Knows(3));
    service.Ask({{"Path", SAVE}, {"Kind", "status"}, {"Code", 500}, {"Times", 1}});
    Win(11, 1); // on Monday, and nobody hears of it before the week is over
    app->PassTime(TimeSpan::FromDays(7));
    Win(12, 1); // of the next week, while the game still holds the last one
    EXPECT_TRUE(
        Comes([&] { return Tournament().Tourney() && Tournament().Tourney()->TourneyId == "2026-W20"; }));
    EXPECT_TRUE(Knows(3)) << Tournament().GetStarOfPlayer();
    EXPECT_EQ(Tournament().leagueLb->TourneyId, "2026-W20");
}

TEST_F(TournamentTest, ItsOpenPageGoesOnWhenTheWeekIsOver) {
    ASSERT_TRUE(HasBoards());
    Win(10, 1);
    ASSERT_TRUE(Knows(3));
    OpenMap();
    Tap("Tabs/Tourney");
    StepSeconds(1);
    const auto stars = [] { return ShownText(*FindSeen("Stars/Number")); };
    const auto time = [] { return ShownText(*FindSeen("Time/Text")); };
    EXPECT_EQ(stars(), "3");
    app->PassTime(ZibasTournamentManager::GetOnGoingTourneyRemainingTime() - TimeSpan::FromSeconds(2));
    EXPECT_TRUE(WaitFor([&] { return time() == "-"; }, 4));
    EXPECT_TRUE(WaitFor([&] { return time() != "-" && stars() == "-"; }, 6));
    EXPECT_EQ(Tournament().Tourney()->TourneyId, "2026-W20");
}

TEST_F(TournamentTest, PaysOnceWhicheverWayTheWindowGoes) {
    LetGreet({MapStep::TourneyPrize});
    constexpr int OF_LEAGUE = 300, OF_WORLD = 2000; // stars that win there, too
    const auto comeBack = [&] {
        KillGame();
        OpenMap();
        EXPECT_TRUE(SeesPrizes());
    };
    const struct {
        const char* way;
        int stars, coins;
        std::function<void()> take;
    } ways[] = {
        {"all at once", OF_WORLD, 275, [&] { Tap("TourneyReward/Collect"); }},
        {"the only chest", OF_LEAGUE, 25, [&] { Tap("LeagueChest"); }},
        {"closed", OF_WORLD, 275, [&] { Tap("TourneyReward/CloseButton"); }},
        {"the back key", OF_LEAGUE, 25, [&] { PressBack(); }},
        {"killed before", OF_LEAGUE, 25,
         [&] {
             comeBack();
             Tap("LeagueChest");
         }},
        {"killed between two chests", OF_WORLD, 275,
         [&] {
             Tap("LeagueChest");
             comeBack();
             Tap("WorldChest");
         }},
        {"killed before anything has landed", OF_LEAGUE, 25,
         [&] {
             Tap("LeagueChest");
             KillGame();
             OpenMap();
         }},
    };
    OpenMap();
    int level = 10;
    for (const auto& each : ways) {
        SCOPED_TRACE(each.way);
        ASSERT_TRUE(HasBoards());
        const std::string ended = Tournament().Tourney()->TourneyId;
        Win(level++, 1);
        ASSERT_TRUE(Knows(3));
        service.Change("UPDATE entries SET Stars = " + std::to_string(each.stars) + " WHERE Tourney = '" +
                       ended + "'");
        const int before = ItemManager::Gems();
        app->PassTime(TimeSpan::FromDays(7));
        ASSERT_TRUE(SeesPrizes());
        each.take();
        EXPECT_TRUE(WaitFor([&] { return ItemManager::Gems() >= before + each.coins; }, 30));
        EXPECT_TRUE(WaitFor([&] { return !IsSeen("TourneyReward"); }, 10));
        EXPECT_TRUE(HasBoards());
        EXPECT_GT(Tournament().Tourney()->TourneyId, ended);
        StepSeconds(3);
        EXPECT_EQ(ItemManager::Gems(), before + each.coins);
        EXPECT_FALSE(ZibasTournamentManager::IsRewardPending());
        EXPECT_TRUE(MapUI::Instance()->IsMapUIActive());
    }
}

TEST_F(TournamentTest, PaysOnceForAWeekThatComesAgain) {
    LetGreet({MapStep::TourneyPrize});
    const int before = ItemManager::Gems();
    for (const bool isFirst : {true, false}) {
        OpenMap();
        ASSERT_TRUE(HasBoards());
        ASSERT_EQ(Tournament().Tourney()->TourneyId, "2026-W19");
        Win(isFirst ? 10 : 11, 1);
        ASSERT_TRUE(Knows(isFirst ? 3 : 300 + 3));
        service.Change("UPDATE entries SET Stars = 300, Levels = '{\"1\": 300}'");
        app->PassTime(TimeSpan::FromDays(7));
        EXPECT_EQ(SeesPrizes(), isFirst);
        if (isFirst)
            Tap("LeagueChest");
        StepSeconds(10);
        EXPECT_EQ(ItemManager::Gems(), before + 25);
        app->PassTime(TimeSpan::FromDays(-7)); // the clock was wrong
        KillGame();
    }
}

TEST_F(TournamentTest, CountsStarsOfThePlayersOtherDevice) {
    ASSERT_TRUE(HasBoards());
    service.Change("UPDATE entries SET Stars = 12, Levels = '{\"7\": 3, \"8\": 3, \"9\": 3, \"10\": 3}'");
    StepSeconds(2);
    Tournament().RefreshLeaderboard(1);
    EXPECT_TRUE(Knows(12));
}

TEST_F(TournamentTest, RemindsOfItsEndAlsoAfterAShortVisit) {
    const Environment summer({{"TZ", "AAA0BBB,J125/12,J300"}}); // begins before the tournament's end
    ASSERT_TRUE(HasBoards());
    Win(10, 1);
    ASSERT_TRUE(Knows(3));
    for (const char* visit : {"with the boards", "before they come"}) {
        SCOPED_TRACE(visit);
        const auto kept =
            ZibJsonConvert::DeserializeObscuredPrefs<TourneyNotification>(TourneyReminders::PP_KEY);
        EXPECT_EQ(kept.TourneyId, "2026-W19");
        NotificationList waiting = NotificationFile(saves.Path()).Read();
        for (const int id : {kept.TourneyStartNotificationId, kept.TourneyEndNotificationId,
                             kept.TourneyEndWarningNotificationId})
            ASSERT_TRUE(waiting.Find(id));
        EXPECT_NEAR(waiting.Find(kept.TourneyEndNotificationId)->fireTime, kept.EndDate.ToUnix(), 2);
        KillGame();
        StepSeconds(3);
    }
}

TEST_F(TournamentTest, HasItsTabFromLevel42On) {
    Reach(41);
    app->obscuredStore->DeleteKey(ZibasTournamentManager::TOURNEY_UNLOCK_KEY);
    OpenMap();
    const auto tabs = [] { return MapUI::Instance()->scrollButtonGroup; };
    const float four = tabs()->NormalItemWidth();
    EXPECT_FALSE(IsSeen("Tabs/Tourney"));
    Tap("Tabs/Event");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("EventPage/Header"));
    EXPECT_NEAR(4 * four + tabs()->SelectedItemWidth() - four, 720, 0.1f) << "they share the bar";

    MapUI::Instance()->ShowPanel(MapScreen::TOURNEY); // as no finger can
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Unlock at level 42\""));
    MapUI::Instance()->ShowMap();
    StepSeconds(1);

    Reach(42);
    RestartGame();
    OpenMap();
    EXPECT_TRUE(IsSeen("Tabs/Tourney"));
    EXPECT_LT(tabs()->NormalItemWidth(), four);
}

TEST_F(GameTest, TheMakersHearOfTournamentsLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendTourneyResult("t", 12, 3, 4, 50); },
         R"(tourney_result tourney_id="t" stars="12" league_id=3 league_rank="4" global_rank="50")"},
        {[] { SendTourneyResult("t", 12, 0, 0, 50); },
         R"(tourney_result tourney_id="t" stars="12" global_rank="50")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace orbrush
