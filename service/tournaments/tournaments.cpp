#include "service/tournaments/tournaments.h"

#include "service/accounts/claims.h"
#include "service/devices/device_record.h"
#include "service/devices/game_config.h"
#include "service/people/card.h"
#include "service/progress/scores.h"
#include "service/progress/user_data.h"
#include "service/tournaments/entries.h"
#include "service/tournaments/rivals.h"

#include <algorithm>
#include <functional>

namespace orbrush::service {
namespace {

constexpr int64_t MOST_ROWS = 50;

struct Row {
    std::string id;
    int64_t stars = 0;
    std::function<Json()> card; // made only for those who are shown
};

// --- Boards

/// Who hasn't told who he is, is seen by himself alone.
std::vector<Row> RowsOf(const Call& call, const std::vector<Database::Row>& found,
                        std::vector<Rivals::Rival> rivals) {
    std::vector<Row> rows;
    for (const auto& row : found)
        if (!row.Text(2).empty() || row.Text(0) == call.account)
            rows.push_back({row.Text(0), row.Number(1),
                            [card = row.Text(2)] { return card.empty() ? Json::object() : Parse(card); }});
    for (Rivals::Rival& rival : rivals)
        rows.push_back(
            {rival.person.id, rival.stars, [person = std::move(rival.person)] { return CardOf(person); }});
    return rows;
}

/// The caller stands before those who have as many stars.
Reply Board(const Call& call, const Tourney& tourney, std::vector<Row> rows, int64_t rank) {
    std::ranges::stable_sort(rows, [&](const Row& one, const Row& other) {
        return one.stars != other.stars ? one.stars > other.stars
                                        : one.id == call.account && other.id != call.account;
    });
    Reply table = Reply::array();
    for (const Row& row : rows)
        if (std::ssize(table) < MOST_ROWS)
            table.push_back({{"Score", row.stars}, {"PlayerId", row.id}, {"PlayerData", row.card()}});
    return {
        {"TourneyId", tourney.id}, {"PlayerId", call.account}, {"Rank", rank}, {"Table", std::move(table)}};
}

Reply WorldBoard(const Call& call, const Tourney& tourney, const Rivals& rivals, int64_t stars) {
    std::vector<Row> rows =
        RowsOf(call,
               call.Run("SELECT UserId, Stars, Card FROM entries WHERE GameId = ? AND Tourney = ? ORDER "
                        "BY Stars DESC LIMIT ?",
                        {call.gameId, tourney.id, MOST_ROWS}),
               rivals.OfWorld());
    const int64_t ahead = call.Run("SELECT coalesce(sum(Players), 0) FROM standings WHERE GameId = ? AND "
                                   "Tourney = ? AND Stars > ?",
                                   {call.gameId, tourney.id, stars})
                              .at(0)
                              .Number(0);
    return Board(call, tourney, std::move(rows), 1 + ahead + rivals.CountInWorld(stars));
}

Reply LeagueBoard(const Call& call, const Tourney& tourney, const Rivals& rivals, const Entry& own) {
    std::vector<Row> rows =
        RowsOf(call,
               call.Run("SELECT UserId, Stars, Card FROM entries WHERE GameId = ? AND Tourney = ? AND "
                        "League = ?",
                        {call.gameId, tourney.id, own.league}),
               rivals.OfLeague(own.league));
    const int64_t ahead = std::ranges::count_if(rows, [&](const Row& row) { return row.stars > own.stars; });
    Reply board = Board(call, tourney, std::move(rows), 1 + ahead);
    board["LeagueId"] = own.league;
    return board;
}

Reply Describe(const Tourney& tourney) {
    const auto date = [](int64_t time) {
        DateTime day = DateTime::FromUnix(double(time));
        day.kind = DateKind::Utc;
        return FormatText(day);
    };
    return {{"TourneyId", tourney.id}, {"StartDate", date(tourney.start)}, {"EndDate", date(tourney.end)}};
}

/// For who asks about a tournament that was never his, or too long ago: it is over, and has won him nothing.
Reply ForgottenTourney(const Call& call, const std::string& id) {
    const Reply nothing = {
        {"TourneyId", id}, {"PlayerId", call.account}, {"Rank", 0}, {"Table", Reply::array()}};
    const int64_t longAgo = call.Now() - Tourney::KEPT;
    return {{"GlobalLb", nothing},
            {"LeagueLb", nothing},
            {"TourneyInfo", Describe({id, longAgo - Tourney::WEEK, longAgo})},
            {"IsEnded", true}};
}

Reply Boards(const Call& call, const Tourney& tourney, const Entry& own) {
    const Rivals rivals(call.common.people, tourney, call.Now());
    return {{"GlobalLb", WorldBoard(call, tourney, rivals, own.stars)},
            {"LeagueLb", LeagueBoard(call, tourney, rivals, own)},
            {"TourneyInfo", Describe(tourney)}};
}

Reply FinalBoards(const Call& call, const Tourney& tourney, const Entry& own) {
    Reply boards = Boards(call, tourney, own);
    boards["IsEnded"] = true;
    if (!IsClaimedByCaller(call, "tourney " + tourney.id)) // another device pays
        boards["GlobalLb"]["Rank"] = boards["LeagueLb"]["Rank"] = 0;
    return boards;
}

Tourney Running(const Call& call) {
    return Tourney::At(call.Now(), call.common.options.tourneyMinutes);
}

// --- Scores

/// A level has three, and a VIP gets one more.
int64_t MostStars(const Call& call) {
    constexpr int64_t MOST = 4, FOR_TESTERS = 5;
    return GameConfig(call).IsTester(call, DeviceRecord::Newest(call, call.account)) ? FOR_TESTERS * MOST
                                                                                     : MOST;
}

} // namespace

Reply GetTourneyBoards(const Call& call) {
    const Tourney running = Running(call);
    const std::string asked = call.Text("TourneyId");
    if (asked.empty() || asked == running.id)
        return Boards(call, running, Entry::FindOrBegin(call, running));
    const auto earlier = Tourney::Find(asked, call.common.options.tourneyMinutes);
    const bool isKept = earlier && earlier->IsOver(call.Now()) && call.Now() - earlier->end <= Tourney::KEPT;
    const auto own = isKept ? Entry::Find(call, *earlier) : std::nullopt;
    return own ? FinalBoards(call, *earlier, *own) : ForgottenTourney(call, asked);
}

Reply SaveTourneyScore(const Call& call) {
    const Tourney running = Running(call);
    if (const std::string asked = call.Text("TourneyId"); !asked.empty() && asked != running.id)
        throw Refusal(Why::TourneyOver, "that tournament is over");
    Entry own = Entry::FindOrBegin(call, running);
    if (Json card = CleanCard(call.body.value("PlayerData", Json())); card.contains("Name")) {
        // This device may not have heard yet that he was renamed on another.
        if (const std::string name = UserData::Name(call); !name.empty())
            card["Name"] = name;
        own.card = std::move(card);
    }
    own.skill = std::max(own.skill, std::min(call.Number("Skill"), HIGHEST_LEVEL));
    const auto score = call.body.find("CustomScore");
    if (score != call.body.end() && score->is_object())
        if (const auto stars = score->find("Stars"); stars != score->end() && stars->is_object())
            own.AddLevels(*stars, MostStars(call));
    own.Save(call, running);
    return {{"TourneyInfo", Describe(running)},
            {"Score",
             {{"Score", own.stars},
              {"PlayerId", call.account},
              {"PlayerData", own.card.is_null() ? Json::object() : own.card},
              {"TourneyId", running.id},
              {"LeagueId", own.league},
              {"Skill", own.skill},
              {"CustomScore", {{"Stars", own.levels}}}}}};
}

} // namespace orbrush::service
