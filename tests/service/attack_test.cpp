#include "tests/support/clan_mate.h"
#include "tests/support/crowd.h"

#include <algorithm>
#include <arpa/inet.h>
#include <chrono>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

namespace orbrush {
namespace {

using SteadyClock = std::chrono::steady_clock;

double SecondsSince(SteadyClock::time_point start) {
    return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

/// To the service, without a library that would send only what is proper.
class Connection {
public:
    explicit Connection(const TestService& service) : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        const std::string address = service.Address();
        sockaddr_in place{.sin_family = AF_INET,
                          .sin_port = htons(uint16_t(std::stoi(address.substr(address.rfind(':') + 1)))),
                          .sin_addr = {htonl(INADDR_LOOPBACK)}};
        (void)!connect(socket, reinterpret_cast<sockaddr*>(&place), sizeof place);
    }
    ~Connection() { close(socket); }
    Connection(const Connection&) = delete;

    void Say(const std::string& text) const { (void)!send(socket, text.data(), text.size(), MSG_NOSIGNAL); }
    /// The status of the reply; 0 without one.
    int Status() const {
        char reply[64] = {};
        return recv(socket, reply, sizeof reply - 1, 0) > 12 ? std::atoi(reply + 9) : 0;
    }

private:
    int socket;
};

struct ServiceAttack : testing::Test {
    TestService service;
};

} // namespace

TEST_F(ServiceAttack, CannotSendWhatHasNoBounds) {
    std::string ranges = "Range: bytes=0-";
    for (int i = 0; i < 500; ++i)
        ranges += ",0-";
    const std::string post = "POST /ScoreAPI/get HTTP/1.1\r\nHost: a\r\n",
                      get = "GET / HTTP/1.1\r\nHost: a\r\n",
                      form = "--X\r\nContent-Disposition: form-data; name=\"a\"\r\n\r\n1\r\n--X--\r\n";
    struct {
        const char* what;
        std::string request;
        int status;
    } const CASES[] = {
        {"a sound call, but for its token", post + "Content-Length: 2\r\n\r\n{}", 401},
        {"a body that doesn't tell its length", post + "\r\n{}", 400},
        {"one in parts", post + "Transfer-Encoding: chunked\r\n\r\n2\r\n{}\r\n0\r\n\r\n", 400},
        {"one in parts, whatever its length",
         post + "Content-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n0\r\n\r\n", 400},
        {"a packed one", post + "Content-Encoding: gzip\r\nContent-Length: 2\r\n\r\n{}", 400},
        {"a form",
         post + "Content-Type: multipart/form-data; boundary=X\r\nContent-Length: " +
             std::to_string(form.size()) + "\r\n\r\n" + form,
         400},
        {"a reply in many parts", get + ranges + "\r\n\r\n", 400},
        {"the time", get + "\r\n", 200},
    };
    for (const auto& each : CASES) {
        const Connection caller(service);
        caller.Say(each.request);
        EXPECT_EQ(caller.Status(), each.status) << each.what;
    }
}

TEST_F(ServiceAttack, CannotKeepItBusyWithALongList) {
    std::string list = "{\"a\":[{}";
    while (list.size() < 250'000)
        list += ",{}";
    const double before = WorkOfService();
    EXPECT_EQ(PostRaw(service, "/AccountAPI/current", SealToken(service, ""), "", list + "]}").Status(), 4);
    EXPECT_LT(WorkOfService() - before, 2);
}

TEST_F(ServiceAttack, CannotKeepItBusyWithALongRecord) {
    const ServicePlayer player(service);
    const auto save = [&](int frames) {
        ServiceJson list = ServiceJson::array();
        for (int frame = 0; frame < frames; ++frame)
            list.push_back(frame);
        const ServiceJson data = {{"ProfileServerData", {{"fD", {{"uI", list}, {"sI", 1}}}}}};
        return player.Call("/ScoreAPI/save", {{"UserData", data}}).http;
    };
    const double before = WorkOfService();
    EXPECT_EQ(save(40'000), 413);
    EXPECT_EQ(save(1'000), 200);
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(player.Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 5}}}}).http, 200);
    EXPECT_LT(WorkOfService() - before, 2);
}

TEST_F(ServiceAttack, CannotKeepItBusyWithALongLine) {
    const ClanMate player(service, "Eve");
    player.Create("Long lines");
    const double before = WorkOfService();
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(player.Write(std::to_string(i) + std::string(250'000, 'x')).Status(), 0);
    EXPECT_LT(WorkOfService() - before, 0.7);
}

TEST_F(ServiceAttack, CannotKeepItBusyWithATalkativeClan) {
    const ClanMate player(service, "Eve");
    const std::string clan = player.Create("Talkers");
    std::string line; // of nothing that anybody understands
    while (line.size() < 300)
        line += "blargh ";
    service.Change(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 140) INSERT INTO "
        "messages SELECT 'orbrush', '" +
        clan + "', 1000 * unixepoch('2026-05-04 08:00:00') + i, 'Text', 'Somebody', '{\"Message\":\"" + line +
        "\"}' FROM n");
    service.time = "2026-05-04T10:00:05";
    const double before = WorkOfService();
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(player.Clan("getClanChats", {{"ClanId", clan}, {"FromDateUpdated", service.time}}).Status(),
                  0);
    EXPECT_LT(WorkOfService() - before, 1);
}

/// Its two days are lived through once, though nobody comes in.
TEST_F(ServiceAttack, CannotKeepItBusyByAskingToJoin) {
    const ClanMate leader(service, "Lea", 100);
    const std::string clan = leader.Create("Sleepers", "Open", 100);
    PassTime(service, 72);
    const ClanMate eve(service, "Eve");
    const int before = service.Count("messages");
    EXPECT_EQ(eve.Join(clan).Status(), 2);
    EXPECT_GT(service.Count("messages"), before);
    int tries = 1;
    while (tries < 30 && eve.Join(clan).Status() == 2)
        ++tries;
    EXPECT_EQ(tries, 20) << "an hour, or each could wake another clan";
}

TEST_F(ServiceAttack, FindsRoomForManyAtOnce) {
    double fastest = 10;
    for (int tries = 0; tries < 5; ++tries) { // the machine may have others to serve
        std::vector<std::unique_ptr<Connection>> callers;
        const auto start = SteadyClock::now();
        for (int i = 0; i < 60; ++i) {
            callers.push_back(std::make_unique<Connection>(service));
            callers.back()->Say("GET / HTTP/1.1\r\n\r\n");
        }
        for (const auto& caller : callers)
            EXPECT_EQ(caller->Status(), 200);
        fastest = std::min(fastest, SecondsSince(start));
    }
    EXPECT_LT(fastest, 0.9) << "who finds no room comes again a second later";
}

TEST_F(ServiceAttack, IsAnsweredAsFastAmongManyAccounts) {
    const std::pair<const char*, ServiceJson> CALLS[] = {
        {"/ScoreAPI/get", ServiceJson::object()},
        {"/ScoreAPI/get", {{"OldUserId", "old5"}}},
        {"/LinkFriendsAPI/get", ServiceJson::object()},
        {"/AccountAPI/leaderboard", {{"Leaderboard", "LevelScore"}}},
        {"/ClansAPI/suggest", ServiceJson::object()},
        {"/ClansAPI/search", {{"Keyword", "nobody"}}},
        {"/ClansAPI/getMyClanData", {{"IncludeChats", true}}},
        {"/StarTourneyAPI/getLeaderboard", ServiceJson::object()},
    };
    const auto measure = [&] {
        std::vector<double> work;
        for (const auto& [path, body] : CALLS) {
            const ServicePlayer player(service);
            const double before = WorkOfService();
            for (int i = 0; i < 20; ++i)
                EXPECT_EQ(player.Call(path, body).http, 200);
            work.push_back(WorkOfService() - before);
        }
        return work;
    };
    const std::vector<double> alone = measure();
    Populate(service, 100'000);
    const std::vector<double> amongMany = measure();
    for (size_t i = 0; i < std::size(CALLS); ++i)
        EXPECT_LT(amongMany[i], 0.1 + 3 * alone[i]) << CALLS[i].first << CALLS[i].second;
}

} // namespace orbrush
