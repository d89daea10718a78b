/*
 * Builds a reply from made-up data and hands it to the StubResponse notice before Request returns,
 * so a listener has to be in place beforehand. Each flag of the request fills its own part of the
 * reply, and a part that was not asked for keeps its default.
 */
#include "game/spare/tournament/tourney_response_stub.h"

#include "game/core/store/random_name.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush::older {
namespace {

constexpr const char *RUNNING = "T1", *NEXT = "T2";
constexpr const char *ME = "$$", *MY_NAME = "Test Player";

LeaderboardTuple Row(const std::string& id, int score, const std::string& name) {
    return {
        .TourneyId = RUNNING, .Country = "in", .Score = score, .PlayerData = {.Name = name}, .PlayerId = id};
}

void AddInvented(std::vector<LeaderboardTuple>& board) {
    constexpr int PLAYERS = 15, POINTS = 10;
    // Counts down so that the best row comes first: id 15 with 150 points, then 14 with 140, down
    // to id 1 with 10.
    for (int id = PLAYERS; id >= 1; --id)
        board.push_back(Row(std::to_string(id), id * POINTS, RandomNameUtil::GetRandomName()));
}

/// One that is about to end, and the one after it.
std::vector<TourneyServerObject> Tournaments() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    TourneyServerObject running{.TourneyId = RUNNING}, next{.TourneyId = NEXT};
    running.StartDate = now - TimeSpan::FromDays(1);
    running.EndDate = now + TimeSpan::FromMinutes(3);
    next.StartDate = running.EndDate + TimeSpan::FromMinutes(1);
    // Counted from the start of the running one, not of this one: if it is noon now, the running
    // one ends at 12:03, this one starts at 12:04 and ends at noon six days from now.
    next.EndDate = running.StartDate + TimeSpan::FromDays(7);
    return {running, next};
}

} // namespace

void TourneyResponseStub::Request(const TourneyRequest& request) {
    TourneyResponse response;
    if (request.OpGetLeagueLb)
        response.lbLeague = GenerateLeaderboard();
    if (request.OpGetTourneyLb)
        response.lbTourney = GenerateLeaderboard();
    if (request.OpGetTourneyInfo)
        response.activeTourneyInfo = Tournaments();
    if (request.OpGetTourneySignup)
        response.mySignup =
            SavedSignup{.TourneyId = RUNNING, .LeagueId = App().random.Range(0, 2) ? "2" : "1"};
    StubResponse(response);
}

/// The player stands between two rows of others.
std::vector<LeaderboardTuple> TourneyResponseStub::GenerateLeaderboard() {
    constexpr int MY_SCORE = 44;
    std::vector<LeaderboardTuple> board;
    AddInvented(board);
    // The board is not sorted as a whole: 150 down to 10, then this 44, then 150 down to 10 again,
    // 31 rows in which the ids 1 to 15 occur twice.
    board.push_back(Row(ME, MY_SCORE, MY_NAME));
    AddInvented(board);
    return board;
}

} // namespace orbrush::older
