#include "game/spare/tournament/tourney_response_stub.h"
#include "tests/support/game_fixture.h"

namespace orbrush::older {

using OlderTourneyRecords = GameTest;

TEST_F(OlderTourneyRecords, TellWhatIsAskedForAndWhatIsLive) {
    TourneyRequest request{.GameId = "orbrush"};
    EXPECT_EQ(request.ToAnalyticsString(), "");
    EXPECT_EQ(request.AddTourneyInfo({true}).AddGetLeagueLeaderboard({{"t"}, "7"}).ToAnalyticsString(),
              "OpGetLeagueLb, OpGetTourneyInfo, ");

    LocalTourneyData data{.Tournies = {{"t", {}}}, .OnGoingTourneyId = "t"};
    ASSERT_TRUE(data.GetOnGoingTourney());
    EXPECT_FALSE(data.GetPreviousTourney());
    TourneyServerObject& info = data.GetOnGoingTourney()->TourneyInfo;
    info.StartDate = startsAt - TimeSpan::FromDays(1);
    info.EndDate = startsAt + TimeSpan::FromDays(1);
    EXPECT_TRUE(data.GetOnGoingTourney()->IsLive());
    app->PassTime(TimeSpan::FromDays(2));
    EXPECT_FALSE(data.GetOnGoingTourney()->IsLive());
}

TEST_F(OlderTourneyRecords, KeepTheNewestStarsOfALevel) {
    EXPECT_EQ(ScoreFormat().AddScore("12", 3).AddScore("13", 2).AddScore("12", 1).GetStars(), 3);
}

TEST_F(OlderTourneyRecords, AreAnsweredWithoutAService) {
    std::vector<TourneyResponse> answers;
    TourneyResponseStub::StubResponse.Add([&](const TourneyResponse& answer) { answers.push_back(answer); });
    TourneyResponseStub& service = *TourneyResponseStub::Instance();
    service.Request({});
    service.Request(TourneyRequest()
                        .AddGetLeagueLeaderboard({})
                        .AddToruneyLeaderboard({})
                        .AddTourneyInfo({true})
                        .AddGetLeague({}));
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_TRUE(answers[0].lbLeague.empty() && answers[0].activeTourneyInfo.empty() && !answers[0].mySignup);
    const TourneyResponse& full = answers[1];
    ASSERT_EQ(full.lbLeague.size(), 31u);
    EXPECT_EQ(full.lbTourney.size(), 31u);
    EXPECT_NE(full.lbLeague[0].PlayerData.Name, full.lbTourney[0].PlayerData.Name);
    EXPECT_EQ(full.lbLeague[0].Score, 150);
    EXPECT_EQ(full.lbLeague[15].PlayerId, "$$");
    ASSERT_EQ(full.activeTourneyInfo.size(), 2u);
    EXPECT_EQ(full.activeTourneyInfo[1].StartDate,
              full.activeTourneyInfo[0].EndDate + TimeSpan::FromMinutes(1));
    EXPECT_EQ(full.mySignup->TourneyId, "T1");
}

} // namespace orbrush::older
