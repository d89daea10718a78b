#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "tests/support/service_fixture.h"

#include <gtest/gtest.h>

namespace orbrush {
// Other programs than this game may speak with the service: these bytes must stay.
TEST(ServiceWire, KeepsItsForm) {
    TestService service;
    service.folder.Write("secrets/service_key.json",
                         R"({"key": ")" + ToBase64("orbrush example key, 32 bytes ok") + R"(", "vector": ")" +
                             ToBase64("example vector16") + R"(", "password": "example"})");
    service.Restart();
    const std::string user = "Xk3vQ9mT2bLr7YwZp5Hs8NdF4GcJ",
                      session = "c2Vzc2lvbiBvZiB0aGUgZXhhbXBsZSwgMzIgYnl0ZXM";
    service.Change("INSERT INTO accounts VALUES ('orbrush', '" + user + "', '', 0);" +
                   "INSERT INTO sessions VALUES ('orbrush', '" + ToHex(Sha256(session)) + "', '" + user +
                   "', '');" + "INSERT INTO scores VALUES ('orbrush', '" + user + "', 11, 35500, 1)");
    const auto answer = PostRaw(
        service, "/ScoreAPI/save",
        "ahHdV7i9K9Hr/"
        "GFkKBWeSesfbqZ8oiZsuJ7QhgCfCtB7EJQW0yNZ168V2pyupimMag/LpYE/"
        "qkrrov0cNdkZI1FqitwBfe3fxdmfnK0Hw6NDM00uOb3mze16cnD8dmNzIMrL7rdtRPBZXHXVnvOc574c3Zi7zqrxZvjPEywkEkF3"
        "PiHUch/"
        "3yKyd95RjvRMsKtzxIAeOwiaEqxpGoGYSqVArxxP/"
        "kpinosrQ8GmEP41zkw92yZ9rlcQi94jcMX9CJOJJfjUvq/"
        "p2vNjq7xKx2Z7J9zJm696DU0jM9JtUW0a7Qv39h7c9GBZmpRPdLJDgra+th5sjS7nq8G6I+A5mZA==",
        session,
        R"({"GameId":"orbrush","UserId":"Xk3vQ9mT2bLr7YwZp5Hs8NdF4GcJ","Scores":[{"LevelId":12,"GoldPinRushLevel":-1,"ScoreValue":48200},{"LevelId":11,"GoldPinRushLevel":2,"ScoreValue":31000}]})");
    EXPECT_EQ(
        answer.text,
        R"({"Scores":[{"LevelId":12,"UserId":"Xk3vQ9mT2bLr7YwZp5Hs8NdF4GcJ","GoldPinRushLevel":-1,"ScoreValue":48200},{"LevelId":11,"UserId":"Xk3vQ9mT2bLr7YwZp5Hs8NdF4GcJ","GoldPinRushLevel":2,"ScoreValue":35500}]})");
}

TEST(ServiceWire, RefusesWhatItCannotTrust) {
    const TestService service;
    const ServicePlayer player(service), other(service);
    const std::string token = SealToken(service, player.userId);
    std::string deep(25, '[');
    deep = "{\"Scores\":" + deep + std::string(25, ']') + "}";
    struct {
        const char* what;
        std::string path, token, session, body;
        int http;
    } const CASES[] = {
        {"all is well", "/ScoreAPI/get", token, player.session, "{}", 200},
        {"no such path", "/ClansAPI/gossip", token, player.session, "{}", 404},
        {"no token", "/ScoreAPI/get", "", player.session, "{}", 401},
        {"a token of noise", "/ScoreAPI/get", "bm9pc2U=", player.session, "{}", 401},
        {"another game", "/ScoreAPI/get", SealToken(service, player.userId, "chess"), player.session, "{}",
         401},
        {"no session", "/ScoreAPI/get", token, "", "{}", 401},
        {"a session of nobody", "/ScoreAPI/get", token, ServicePlayer::DrawSession(), "{}", 401},
        {"somebody else's session", "/ScoreAPI/get", token, other.session, "{}", 401},
        {"somebody else's scores", "/ScoreAPI/get", token, player.session,
         "{\"UserId\":\"" + other.userId + "\"}", 403},
        {"no JSON", "/ScoreAPI/get", token, player.session, "{\"UserId\":", 400},
        {"a list", "/ScoreAPI/get", token, player.session, "[]", 400},
        {"deep nesting", "/ScoreAPI/save", token, player.session, deep, 400},
        {"too long", "/ScoreAPI/save", token, player.session, std::string(300 * 1024, ' '), 413},
    };
    for (const auto& each : CASES)
        EXPECT_EQ(PostRaw(service, each.path, each.token, each.session, each.body).http, each.http)
            << each.what;

    const std::string log = ReadFile(service.Data() + "/service.log").value_or("");
    EXPECT_NE(log.find("/ScoreAPI/get 200 0"), log.npos);
    for (const std::string& secret : {player.userId, player.session, other.userId, std::string("ClansAPI")})
        EXPECT_EQ(log.find(secret), log.npos) << "the log tells " << secret;
}

TEST(ServiceWire, BelievesIdsInAGameWithoutPlayers) {
    const TestService service;
    const ServicePlayer player(service), other(service);
    const auto scores = [&](const char* path, const char* game, const std::string& user) {
        return player.Call(path,
                           {{"GameId", game},
                            {"UserId", user},
                            {"Scores", {{{"LevelId", 1}, {"GoldPinRushLevel", -1}, {"ScoreValue", 100}}}}});
    };
    EXPECT_EQ(scores("/ScoreAPI/save", "Orbrush-Test", "somebody").json["Scores"][0]["UserId"], "somebody");
    EXPECT_EQ(scores("/ScoreAPI/get", "orbrush-test", "somebody").json["Scores"].size(), 1u);
    EXPECT_EQ(scores("/ScoreAPI/get", "orbrush-test", other.userId).http, 403) << "he exists";
    EXPECT_EQ(scores("/ScoreAPI/get", "orbrush", "somebody").http, 403);
    EXPECT_EQ(player.Call("/ScoreAPI/get").json["Scores"].size(), 0u);
}

TEST(ServiceWire, SlowsDownWhoAsksTooOften) {
    TestService service;
    const ServicePlayer player(service), other(service);
    int answered = 0;
    while (answered < 200 && player.Call("/ScoreAPI/get").http == 200)
        ++answered;
    EXPECT_EQ(answered, 120);
    EXPECT_EQ(player.Call("/ScoreAPI/get").http, 429);
    const auto guess = [&] {
        return PostRaw(service, "/ScoreAPI/get", SealToken(service, ""), ServicePlayer::DrawSession(), "{}")
            .http;
    };
    int guesses = 0;
    while (guesses < 200 && guess() == 401)
        ++guesses;
    EXPECT_LE(guesses, 120);
    EXPECT_EQ(guess(), 429) << "nobody's sessions count for the machine";
    EXPECT_EQ(other.Call("/ScoreAPI/get").http, 200);
    service.time = "2026-05-04T10:01:01";
    EXPECT_EQ(player.Call("/ScoreAPI/get").http, 200);
}

} // namespace orbrush
