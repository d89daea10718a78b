// The race: who is where, and what it pays.

#include "engine/store/obscured_store.h"
#include "game/core/store/setting.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/race/race_reports.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"

#include <algorithm>
#include <set>

namespace orbrush {
namespace {

using namespace MultiplayerRace;

class Race : public MapTest {
protected:
    Race() { Reach(31); }
    MultiplayerRaceData Draw(bool isForBeginners = false) {
        return MultiplayerRaceData::StartNewRace(31, isForBeginners, {"SE", "JP"});
    }
    /// One rival whose levels take that many minutes each.
    static BasePlayer Steady(float minutes, PlayerType type = PlayerType::ActiveBot) {
        BasePlayer bot{.playerType = type, .currentLevel = 31};
        for (size_t step = 0; step < bot.LevelFinishTimeline.size(); ++step)
            bot.LevelFinishTimeline[step] = 60 * minutes * float(step + 1);
        return bot;
    }
    bool WaitForTime() {
        ZibUnbiasedTime::Instance();
        for (int second = 0; second < 10 && !MultiplayerRaceManager::IsTimeKnown(); ++second)
            StepSeconds(1);
        return MultiplayerRaceManager::IsTimeKnown();
    }
    void Pass(double minutes) { app->PassTime(TimeSpan::FromMinutes(minutes)); }
};

TEST_F(Race, RivalsAreWhereTheClockHasBroughtThem) {
    MultiplayerRaceData race = Draw();
    race.Bots = {Steady(10), Steady(25), Steady(100)};
    struct Case {
        double minutes;
        std::vector<int> levels;
    };
    for (const Case& each :
         {Case{5, {31, 31, 31}}, Case{20, {32, 31, 31}}, Case{75, {40, 34, 31}}, Case{1000, {50, 50, 41}}}) {
        Pass(each.minutes);
        race.UpdateLevel();
        for (size_t bot = 0; bot < race.Bots.size(); ++bot)
            EXPECT_EQ(race.Bots[bot].currentLevel, each.levels[bot]) << each.minutes << ", rival " << bot;
    }
}

TEST_F(Race, WhoCameFirstLeadsAmongThoseOnALevel) {
    MultiplayerRaceData race = Draw();
    race.Bots = {Steady(40), Steady(10), Steady(20)};
    EXPECT_EQ(race.GetMyPosition(), 1) << "the player stands there already";
    Pass(45);
    Reach(33);
    race.NoteMyLevel(33);
    race.UpdateLevel(); // 31, 34, 32
    EXPECT_EQ(race.GetMyPosition(), 2);
    Pass(16);
    race.UpdateLevel(); // 31, 36, 33, but later than the player
    EXPECT_EQ(race.GetMyPosition(), 2);
}

TEST_F(Race, ItEndsForThePlayerOrHalfAnHourAfterThreeRivals) {
    MultiplayerRaceData race = Draw();
    race.Bots = {Steady(1), Steady(1), Steady(1), Steady(1)};
    Pass(60);
    race.UpdateLevel();
    EXPECT_TRUE(race.IsFinishedByOthers()) << "four are as good as three";
    race.RaceLostTime = ZibUnbiasedTime::UtcNow();
    Pass(29);
    EXPECT_FALSE(race.HasPlayersFinishedRace());
    Pass(2);
    EXPECT_TRUE(race.HasPlayersFinishedRace());

    race.RaceLostTime = {};
    EXPECT_FALSE(race.HasPlayersFinishedRace());
    Reach(50);
    EXPECT_TRUE(race.HasPlayersFinishedRace());
}

TEST_F(Race, WhoComesToTheEndTooLateHasNotWon) {
    MultiplayerRaceData race = Draw();
    race.Bots = {Steady(1), Steady(2), Steady(3), Steady(1000)};
    Pass(90);  // in the last level
    Reach(50); // without having told the race, which was over
    race.UpdateLevel();
    EXPECT_EQ(race.GetMyPosition(), 4);

    race = Draw();
    race.Bots = {Steady(1), Steady(2), Steady(3), Steady(1000)};
    Pass(90);
    race.NoteMyLevel(50); // the map has not been open since the start
    EXPECT_EQ(race.GetMyPosition(), 4);
}

TEST_F(Race, ADrawnRaceHasFourOtherPeopleWhoComeForward) {
    ZibSetting::Instance()->userSetting.AvtaarId = 2;
    for (int i = 0; i < 20; ++i) {
        const MultiplayerRaceData race = Draw();
        std::set<std::string> names;
        std::set<int> faces = {2};
        for (const BasePlayer& bot : race.Bots) {
            names.insert(bot.playerName);
            faces.insert(bot.avtaarId);
            EXPECT_TRUE(std::ranges::is_sorted(bot.LevelFinishTimeline));
            EXPECT_GE(bot.LevelFinishTimeline.front(), 180) << "it begins slowly";
        }
        EXPECT_EQ(names.size(), 4u);
        EXPECT_EQ(faces.size(), 5u) << "nobody looks like the player";
    }
}

TEST_F(Race, ItsTimeRunsFromThePlayersAnswerOn) {
    ASSERT_TRUE(WaitForTime());
    MultiplayerRaceManager::Instance()->CheckForNewRace();
    Pass(30 * 24 * 60); // the game was closed in the middle of the question
    Reach(32);          // so the race isn't drawn anew
    MultiplayerRaceManager::Instance()->SetBoolForNewRacePopUp();
    OpenMap();
    for (const BasePlayer& player : MultiplayerRaceManager::Instance()->GetLeaderboard())
        EXPECT_LE(player.currentLevel, 32) << player.playerName;
}

TEST_F(Race, AnEndedRacePaysOnceAndTheNextOneWaits) {
    const auto race = [] { return MultiplayerRaceManager::Instance(); };
    ASSERT_TRUE(WaitForTime());
    race()->CheckForNewRace();
    ASSERT_TRUE(race()->IsNewRacePopUpPending());
    race()->SetBoolForNewRacePopUp();
    EXPECT_TRUE(race()->IsRaceStarted());
    Reach(50);
    ASSERT_TRUE(race()->IsRaceEnded());
    const std::optional<GiftReward> prize = race()->OnRaceEnd();
    ASSERT_TRUE(prize);
    EXPECT_EQ(prize->quantity, 30);
    EXPECT_FALSE(race()->OnRaceEnd());
    Kill();
    Prepare();
    EXPECT_TRUE(PendingGifts::Has(prize->Id));
    EXPECT_FALSE(race()->IsRaceEnded());

    Reach(61);
    ASSERT_TRUE(WaitForTime());
    race()->CheckForNewRace();
    EXPECT_FALSE(race()->IsNewRacePopUpPending()) << "a day hasn't passed";
}

TEST_F(GameTest, TheMakersHearOfRacesLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendRaceBeginHit(true, 120); }, R"(Race Result="RaceBegin" Category="Start_120")"},
        {[] { SendRaceFinishHit(120, 130, 2, "Win"); },
         R"(Event_Finish Name="Race" EventStartLevel="120" EventFinishLevel="130" Rank="2" Result="Win")"},
        {[] { SendRaceHit("2", 130, 60, 90.5); },
         R"(Race Result="2" Category="Finish_130" Time=60.0 ActualTime=90.5)"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
