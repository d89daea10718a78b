#include "tests/support/service_fixture.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace orbrush {
namespace {

constexpr const char *BOARDS = "/StarTourneyAPI/getLeaderboard", *SAVE = "/StarTourneyAPI/saveScore";

struct ServiceTournaments : testing::Test {
    TestService service; // on Monday, the 4th of May 2026
    const ServicePlayer ada{service};

    static ServiceJson Win(const ServicePlayer& player, const ServiceJson& stars, int skill = 50,
                           const std::string& name = "Ada") {
        return player
            .Call(SAVE, {{"CustomScore", {{"Stars", stars}}},
                         {"PlayerData", {{"AvtaarId", 3}, {"Name", name}, {"Country", "DE"}}},
                         {"Skill", skill}})
            .json;
    }
    /// So many, by levels of three.
    static void WinMany(const ServicePlayer& player, int stars) {
        ServiceJson levels;
        for (int level = 1; stars > 0; ++level, stars -= 3)
            levels[std::to_string(level)] = std::min(stars, 3);
        Win(player, levels);
    }
    static ServiceJson Boards(const ServicePlayer& player, const std::string& tourney = "") {
        return player.Call(BOARDS, {{"TourneyId", tourney}}).json;
    }
    static bool IsIn(const ServiceJson& board, const ServicePlayer& player) {
        return std::ranges::any_of(board["Table"],
                                   [&](const ServiceJson& row) { return row["PlayerId"] == player.userId; });
    }
};

} // namespace

TEST_F(ServiceTournaments, RunFromMondayToMonday) {
    const struct {
        const char *time, *id, *start, *end;
    } cases[] = {
        {"2026-05-04T00:00:00", "2026-W19", "2026-05-04T00:00:00Z", "2026-05-11T00:00:00Z"},
        {"2026-05-10T23:59:59", "2026-W19", "2026-05-04T00:00:00Z", "2026-05-11T00:00:00Z"},
        {"2026-05-11T00:00:00", "2026-W20", "2026-05-11T00:00:00Z", "2026-05-18T00:00:00Z"},
        {"2027-01-01T12:00:00", "2026-W53", "2026-12-28T00:00:00Z", "2027-01-04T00:00:00Z"},
        {"2027-01-04T12:00:00", "2027-W01", "2027-01-04T00:00:00Z", "2027-01-11T00:00:00Z"},
    };
    for (const auto& each : cases) {
        service.time = each.time;
        const ServiceJson boards = Boards(ada);
        EXPECT_EQ(boards["TourneyInfo"],
                  ServiceJson({{"TourneyId", each.id}, {"StartDate", each.start}, {"EndDate", each.end}}))
            << each.time;
        EXPECT_EQ(boards.count("IsEnded"), 0u);
    }
}

TEST_F(ServiceTournaments, KeepTheBetterStarsOfSoundLevels) {
    Win(ada, {{"12", 2}, {"13", 3}});
    const ServiceJson score = Win(
        ada,
        {{"12", 3}, {"13", 1}, {"14", 4}, {"15", 5}, {"0", 3}, {"016", 3}, {"x", 3}, {"17", "3"}})["Score"];
    EXPECT_EQ(score["CustomScore"]["Stars"], ServiceJson({{"12", 3}, {"13", 3}, {"14", 4}}));
    EXPECT_EQ(score["Score"], 10);
    EXPECT_EQ(score["PlayerId"], ada.userId);
    EXPECT_EQ(score["TourneyId"], "2026-W19");
    EXPECT_GT(score["LeagueId"], 0);
}

TEST_F(ServiceTournaments, GiveEachALeagueOfHisKind) {
    const ServiceJson first = Boards(ada)["LeagueLb"];
    EXPECT_EQ(first["Table"].size(), 15u) << "14 rivals and the player, who has no stars yet";
    EXPECT_TRUE(IsIn(first, ada));
    std::vector<ServicePlayer> others;
    for (int i = 0; i < 6; ++i) {
        others.emplace_back(service);
        Win(others.back(), {{"1", 3}}, 30, "Bob" + std::to_string(i));
    }
    EXPECT_EQ(Boards(others[4])["LeagueLb"]["LeagueId"], first["LeagueId"]);
    EXPECT_NE(Boards(others[5])["LeagueLb"]["LeagueId"], first["LeagueId"]) << "six real ones fill it";
    EXPECT_FALSE(IsIn(Boards(others[0])["LeagueLb"], ada)) << "she hasn't told who she is";
    Win(ada, {});
    EXPECT_TRUE(IsIn(Boards(others[0])["LeagueLb"], ada));

    const ServicePlayer master(service);
    const auto league = [&] { return Boards(master)["LeagueLb"]["LeagueId"]; };
    Win(master, {{"900", 3}}, 900);
    const ServiceJson itsLeague = league();
    EXPECT_NE(itsLeague, Boards(others[5])["LeagueLb"]["LeagueId"]);
    service.time = "2026-05-06T10:00:00";
    Win(master, {{"3000", 3}}, 3000);
    EXPECT_EQ(league(), itsLeague) << "it never changes";
    const ServiceJson boards = Boards(master);
    for (const ServiceJson& row : boards["LeagueLb"]["Table"])
        EXPECT_NE(row["PlayerData"].value("Name", ""), "");
}

TEST_F(ServiceTournaments, RankByStars) {
    service.time = "2026-05-08T20:00:00";
    WinMany(ada, 900);
    const ServicePlayer bob(service);
    WinMany(bob, 900);
    for (const char* board : {"GlobalLb", "LeagueLb"}) {
        const ServiceJson hers = Boards(ada)[board], his = Boards(bob)[board];
        EXPECT_EQ(hers["Rank"], his["Rank"]) << "a tie gives both the better rank";
        const ServiceJson& table = hers["Table"];
        EXPECT_EQ(table.at(hers["Rank"].get<size_t>() - 1)["PlayerId"], ada.userId);
        EXPECT_TRUE(std::ranges::is_sorted(table, std::greater(),
                                           [](const ServiceJson& row) { return row["Score"].get<int>(); }));
    }
    EXPECT_EQ(Boards(ada)["LeagueLb"]["Rank"], 1);
    EXPECT_EQ(Boards(ada)["GlobalLb"]["Table"].size(), 50u);
    const ServicePlayer idle(service);
    EXPECT_GT(Boards(idle)["GlobalLb"]["Rank"], 1000) << "right beyond the table, too";
}

TEST_F(ServiceTournaments, HaveRivalsWhoPlayThroughTheWeek) {
    std::map<std::string, int> before;
    int best = 0;
    for (int day = 4; day <= 10; ++day) {
        service.time = "2026-05-" + std::string(day < 10 ? "0" : "") + std::to_string(day) + "T23:59:00";
        const ServiceJson boards = Boards(ada);
        for (const char* board : {"LeagueLb", "GlobalLb"})
            for (const ServiceJson& row : boards[board]["Table"]) {
                int& stars = before[row["PlayerId"]];
                EXPECT_GE(row["Score"].get<int>(), stars);
                stars = row["Score"];
            }
        const int leader = boards["LeagueLb"]["Table"][0]["Score"];
        EXPECT_GT(leader, best);
        best = leader;
    }
    EXPECT_GT(best, 230);
    EXPECT_LT(best, 280);
}

TEST_F(ServiceTournaments, TellTheFinalRanksToOneDeviceOnly) {
    ServicePlayer elsewhere(service);
    const std::string secret = ada.Prove("ada@example.org"), session = ServicePlayer::DrawSession();
    const ServiceJson credential = {
        {"Provider", "password"}, {"Email", "ada@example.org"}, {"Password", secret}};
    ada.Call("/AccountAPI/link", {{"Credential", credential}});
    elsewhere.Prove("ada@example.org");
    elsewhere.Become(elsewhere.Call("/AccountAPI/signIn", {{"Session", session}, {"Credential", credential}}),
                     session);
    ASSERT_EQ(elsewhere.userId, ada.userId);

    WinMany(ada, 900);
    service.time = "2026-05-11T09:00:00";
    EXPECT_EQ(ada.Call(SAVE, {{"TourneyId", "2026-W19"}, {"CustomScore", {{"Stars", {{"1", 3}}}}}}).Status(),
              3);
    for (int times = 0; times < 2; ++times) {
        const ServiceJson over = Boards(ada, "2026-W19");
        EXPECT_EQ(over["IsEnded"], true);
        EXPECT_EQ(over["LeagueLb"]["Rank"], 1) << "the reply may have been lost";
        EXPECT_EQ(over["TourneyInfo"]["TourneyId"], "2026-W19");
        EXPECT_EQ(Boards(elsewhere, "2026-W19")["LeagueLb"]["Rank"], 0);
        EXPECT_EQ(Boards(elsewhere, "2026-W19")["GlobalLb"]["Rank"], 0);
    }
    EXPECT_EQ(Boards(ada)["TourneyInfo"]["TourneyId"], "2026-W20");
}

TEST_F(ServiceTournaments, LetNobodyWaitForOneThatWasNeverHis) {
    WinMany(ada, 900);
    const ServicePlayer late(service);
    const struct {
        const ServicePlayer* player;
        const char *time, *id;
    } cases[] = {{&late, "2026-05-11T09:00:00", "2026-W19"},
                 {&ada, "2026-07-20T09:00:00", "2026-W19"}, // over for more than 60 days
                 {&ada, "2026-07-20T09:00:00", "2026-W40"},
                 {&ada, "2026-07-20T09:00:00", "'; DROP TABLE entries"}};
    for (const auto& each : cases) {
        service.time = each.time;
        const auto answer = each.player->Call(BOARDS, {{"TourneyId", each.id}});
        EXPECT_EQ(answer.http, 200) << each.id;
        EXPECT_EQ(answer.json["IsEnded"], true);
        EXPECT_EQ(answer.json["TourneyInfo"]["TourneyId"], each.id);
        EXPECT_LT(answer.json["TourneyInfo"]["EndDate"].get<std::string>(), each.time);
        EXPECT_EQ(answer.json["LeagueLb"]["Rank"], 0);
        EXPECT_TRUE(answer.json["GlobalLb"]["Table"].empty());
    }
}

TEST_F(ServiceTournaments, AreForgottenInPortionsSoThatNobodyWaits) {
    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 80) INSERT INTO "
                   "entries SELECT 'orbrush', 'somebody' || i, '2026-W01', 1, i, 30, '{}', '' FROM n");
    Boards(ada);
    EXPECT_EQ(service.Count("entries"), 80 + 1) << "nobody was there last week: the clock may be wrong";
    service.time = "2026-05-11T10:00:00";
    Boards(ada);
    EXPECT_EQ(service.Count("entries"), 30 + 2);
    Boards(ServicePlayer(service));
    EXPECT_EQ(service.Count("entries"), 3);
}

TEST(TournamentsOfOnePlayer, GoByTheTimeThatTheGameKnows) {
    TestService service({}, nullptr, TestService::Kind::AsPlayersHaveIt);
    service.time = "2026-05-04T10:00:00"; // whatever this machine's clock says
    EXPECT_EQ(ServicePlayer(service).Call(BOARDS).json["TourneyInfo"]["TourneyId"], "2026-W19");
}

TEST(ShortTournaments, EndWithinMinutes) {
    TestService service({"--tourney", "10"});
    service.time = "2026-05-04T10:04:00";
    const ServicePlayer ada(service);
    const auto boards = [&](const std::string& id) { return ada.Call(BOARDS, {{"TourneyId", id}}).json; };
    const ServiceJson info = boards("")["TourneyInfo"];
    EXPECT_EQ(info["EndDate"], "2026-05-04T10:10:00Z");
    service.time = "2026-05-04T10:09:59";
    EXPECT_GT(boards("")["LeagueLb"]["Table"][0]["Score"], 200);
    service.time = "2026-05-04T10:10:00";
    EXPECT_EQ(boards(info["TourneyId"])["IsEnded"], true);
    EXPECT_EQ(boards("")["TourneyInfo"]["StartDate"], "2026-05-04T10:10:00Z");
}

} // namespace orbrush
