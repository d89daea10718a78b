#include "game/spare/tournament/older_records.h"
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

} // namespace orbrush::older
