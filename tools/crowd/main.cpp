// Fills a service with players, by default 100,000, and prints what calls cost it then. Fails when one costs
// far more than wanted.

#include "tests/support/clan_mate.h"
#include "tests/support/crowd.h"

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <functional>

using namespace orbrush;

namespace {

struct CrowdCall {
    const char* what;
    double wanted; // milliseconds of a core
    std::function<ServicePlayer::Answer(const ClanMate& by, int time)> make;
};

const CrowdCall CALLS[] = {
    {"a look at the clan's chat", 1,
     [](const ClanMate& by, int) {
         return by.Clan("getClanChats", {{"ClanId", "c1"}, {"FromDateUpdated", by.service->time}});
     }},
    {"a line in it", 1.5,
     [](const ClanMate& by, int time) {
         return by.Clan("createClanChat", {{"ClanId", "c1"},
                                           {"Type", "Text"},
                                           {"TextData", {{"Message", "line " + std::to_string(time)}}},
                                           {"FromDateUpdated", by.service->time}});
     }},
    {"the boards of the tournament", 1,
     [](const ClanMate& by, int) { return by.Call("/StarTourneyAPI/getLeaderboard"); }},
    {"a search for clans", 2,
     [](const ClanMate& by, int time) {
         return by.Clan("search", {{"Keyword", "clan c" + std::to_string(time)}});
     }},
    {"a score that is saved", 1,
     [](const ClanMate& by, int time) {
         return by.Call("/ScoreAPI/save", {{"Scores", {{{"LevelId", 1 + time}, {"ScoreValue", 30000}}}}});
     }},
    {"what a device shares", 1.5,
     [](const ClanMate& by, int) {
         return by.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"},
                                                {"OpGetDevice", true},
                                                {"OpGetPurchase", true},
                                                {"OpGetGameConfig", true},
                                                {"ToSaveDevice", {{"Platform", "Linux"}}}});
     }},
};

/// Milliseconds, by several players, for one may write only ten lines a minute.
double Measure(TestService& service, const CrowdCall& call) {
    constexpr int PLAYERS = 5, TIMES = 10;
    double work = 0;
    for (int i = 0; i < PLAYERS; ++i) {
        const ClanMate player(service, "Ada");
        if (player.Join("c1").Status() != 0 || call.make(player, 0).http != 200)
            throw std::runtime_error(std::string("no answer for ") + call.what);
        const double before = WorkOfService();
        for (int time = 1; time < TIMES; ++time) {
            PassTime(service, 30.0 / 3600); // as often as the game looks
            call.make(player, time);
        }
        work += WorkOfService() - before;
        player.Clan("leave");
    }
    return 1000 * work / PLAYERS / (TIMES - 1);
}

} // namespace

int main(int count, char** words) try {
    constexpr double FAR_MORE = 4;
    TestService service;
    Populate(service, count > 1 ? std::atoi(words[1]) : 100'000);
    std::printf("| work of a core for | measured | wanted |\n|---|---|---|\n");
    bool isFast = true;
    for (const CrowdCall& call : CALLS) {
        const double measured = Measure(service, call);
        std::printf("| %s | %.2g ms | under %g ms |\n", call.what, measured, call.wanted);
        isFast &= measured < FAR_MORE * call.wanted;
    }
    return isFast ? 0 : 1;
} catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    return 1;
}
