#include "engine/net/curl_transport.h"
#include "tests/support/happens.h"
#include "tests/support/service_fixture.h"

#include <gtest/gtest.h>
#include <numeric>

namespace orbrush {
namespace {

struct ServiceProgress : testing::Test {
    TestService service;
    ServicePlayer player{service};

    /// What is there after one device has sent this and then another that.
    nlohmann::json Merged(const ServiceJson& first, const ServiceJson& second) const {
        const ServicePlayer fresh(service);
        for (const ServiceJson& data : {first, second})
            EXPECT_EQ(fresh.Call("/ScoreAPI/save", {{"UserData", data}}).http, 200);
        nlohmann::json merged = fresh.Call("/ScoreAPI/get", {{"GetUserData", true}}).json["userData"];
        EXPECT_EQ(merged["UserId"], fresh.userId);
        merged.erase("GameId");
        merged.erase("UserId");
        return merged;
    }
};

ServiceJson Score(int level, int64_t score, int pin) {
    return {{"LevelId", level}, {"GoldPinRushLevel", pin}, {"ScoreValue", score}};
}

} // namespace

TEST_F(ServiceProgress, NeverShrinks) {
    EXPECT_EQ(player.Call("/ScoreAPI/get", {{"GetUserData", true}}).text,
              R"({"Scores":[],"nextMaxLevel":0})");
    player.Call("/ScoreAPI/save", {{"Scores", {Score(1, 500, 3), Score(2, 900, -1)}}});
    const auto answer = player.Call("/ScoreAPI/save", {{"Scores", {Score(1, 700, 1), Score(2, 100, 2)}}});
    for (const ServiceJson& scores : {answer.json["Scores"], player.Call("/ScoreAPI/get").json["Scores"]}) {
        ASSERT_EQ(scores.size(), 2u);
        EXPECT_EQ(scores[0]["ScoreValue"], 700);
        EXPECT_EQ(scores[0]["GoldPinRushLevel"], 3);
        EXPECT_EQ(scores[1]["ScoreValue"], 900);
        EXPECT_EQ(scores[1]["GoldPinRushLevel"], 2);
    }
}

TEST_F(ServiceProgress, DropsOnlyWhatCannotBe) {
    const auto answer = player.Call("/ScoreAPI/save", {{"Scores",
                                                        {Score(0, 1, -1),
                                                         Score(50001, 1, -1),
                                                         Score(3, -5, -1),
                                                         Score(4, 3000000000, 1),
                                                         Score(5, 1, -2),
                                                         "noise",
                                                         {{"LevelId", "6"}},
                                                         Score(7, 10, -1),
                                                         Score(50000, 10, -1)}}});
    ASSERT_EQ(answer.json["Scores"].size(), 2u);
    EXPECT_EQ(answer.json["Scores"][0]["LevelId"], 7);
    EXPECT_EQ(answer.json["Scores"][1]["LevelId"], 50000);
}

TEST_F(ServiceProgress, KeepsThousandsOfLevelsButTellsThemSeldom) {
    for (int first = 1; first <= 4000; first += 1000) {
        ServiceJson scores = ServiceJson::array();
        for (int level = first; level < first + 1000; ++level)
            scores.push_back(Score(level, 500, 3));
        EXPECT_EQ(player.Call("/ScoreAPI/save", {{"Scores", scores}}).json["Scores"].size(), 1000u);
    }
    int answered = 0;
    while (answered < 100 && player.Call("/ScoreAPI/get").json.value("Scores", ServiceJson()).size() == 4000)
        ++answered;
    EXPECT_GT(answered, 10);
    EXPECT_LT(answered, 30) << "one player could keep the service from all others";
}

TEST_F(ServiceProgress, MergesWhatDevicesKnow) {
    const auto both = [&](const char* older, const char* newer) {
        // Also when what is older arrives later, as from a device that was offline.
        ServiceJson one = ServiceJson::parse(older), other = ServiceJson::parse(newer);
        one["LastActivity"] = "2026-05-01T10:00:00Z";
        other["LastActivity"] = "2026-05-02T10:00:00Z";
        nlohmann::json merged = Merged(one, other);
        EXPECT_EQ(merged, Merged(other, one)) << older;
        merged.erase("LastActivity");
        return merged.dump();
    };
    struct {
        const char *older, *newer, *merged;
    } const CASES[] = {
        {R"({"MaxLevel":40})", R"({"MaxLevel":30})", R"({"MaxLevel":40})"},
        {R"({"MaxLevel":40})", R"({"MaxLevel":4000000})", R"({"MaxLevel":40})"},
        {R"({"IsLevelupTutorialComplete":true})", R"({"IsLevelupTutorialComplete":false})",
         R"({"IsLevelupTutorialComplete":true})"},
        {R"({"IsEndlessTressurePreviousPurchase":true})", R"({"IsEndlessTressurePreviousPurchase":false})",
         R"({"IsEndlessTressurePreviousPurchase":true})"},
        {R"({"Hat":"red","Coat":1})", R"({"Hat":"blue"})", R"({"Coat":1,"Hat":"blue"})"},
        {R"({"VeteranGiftRecord":{"isSilverRewardTaken":true,"isGoldRewardTaken":1}})",
         R"({"VeteranGiftRecord":{"isSilverRewardTaken":false,"isGoldRewardTaken":2}})",
         R"({"VeteranGiftRecord":{"isGoldRewardTaken":2,"isSilverRewardTaken":true}})"},
        {R"({"GameStoreData":{"Gems":900,"MaxLevelUnlocked":50}})",
         R"({"GameStoreData":{"Gems":10,"MaxLevelUnlocked":20}})",
         R"({"GameStoreData":{"Gems":10,"MaxLevelUnlocked":50}})"},
        {R"({"LocalAnalyticsData":{"SessionCount":9,"InstallationDate":"2026-01-05T00:00:00Z"}})",
         R"({"LocalAnalyticsData":{"SessionCount":3,"InstallationDate":"2026-04-05T00:00:00Z"}})",
         R"({"LocalAnalyticsData":{"InstallationDate":"2026-01-05T00:00:00Z","SessionCount":9}})"},
        {R"({"LocalAnalyticsData":{"InstallationDate":"0001-01-01T00:00:00"}})",
         R"({"LocalAnalyticsData":{"InstallationDate":"2026-04-05T00:00:00Z"}})",
         R"({"LocalAnalyticsData":{"InstallationDate":"2026-04-05T00:00:00Z"}})"},
        // A later season counts as a whole; within one, paid stays paid.
        {R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":1,"IsPassPurchased":false}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-04-30T00:00:00Z","CurrentTier":9,"IsPassPurchased":true}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":1,"IsPassPurchased":false}})"},
        {R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":7,"IsPassPurchased":false}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":2,"IsPassPurchased":true}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":7,"IsPassPurchased":true,"PaidTiers":2}})"},
        {R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":7,"IsPassPurchased":true,"PaidTiers":2}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":7,"IsPassPurchased":true,"PaidTiers":7}})",
         R"({"m_GoldenPassData":{"CurrentSeasonEndDate":"2026-05-31T00:00:00Z","CurrentTier":7,"IsPassPurchased":true,"PaidTiers":7}})"},
        // Of another day, though it has the same name.
        {R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":0,"Day":6}}})",
         R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":2,"Day":6}}})",
         R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":2,"Day":6}}})"},
        {R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":1,"Day":6}}})",
         R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":2,"Day":0}}})",
         R"({"SubscriptionData":{"FreeContinuesInfo":{"Count":2,"Day":0}}})"},
    };
    for (const auto& each : CASES)
        EXPECT_EQ(both(each.older, each.newer), each.merged);

    // What is used up on one device today is used up on all; a new install knows nothing.
    const auto continues = [](int count, int day) {
        return ServiceJson{{"LastActivity", "2026-05-04T00:00:00Z"},
                           {"SubscriptionData", {{"FreeContinuesInfo", {{"Count", count}, {"Day", day}}}}}};
    };
    for (const auto& [one, other] :
         {std::pair(continues(1, 1), continues(2, 1)), {continues(1, 1), continues(0, 0)}})
        for (const nlohmann::json& merged : {Merged(one, other), Merged(other, one)})
            EXPECT_EQ(merged["SubscriptionData"]["FreeContinuesInfo"]["Count"], 1);

    const nlohmann::json frames = Merged({{"ProfileServerData", {{"fD", {{"uI", {1, 4}}, {"sI", 4}}}}}},
                                         {{"ProfileServerData", {{"fD", {{"uI", {1, 2}}, {"sI", 2}}}}}});
    EXPECT_EQ(frames["ProfileServerData"]["fD"].dump(), R"({"sI":2,"uI":[1,2,4]})");
}

TEST_F(ServiceProgress, KeepsWhatDevicesSendAtOnce) {
    constexpr int DEVICES = 30, KNOWN = 1000;
    const auto save = [&](const std::vector<int>& frames) {
        return player.Request("/ScoreAPI/save",
                              {{"UserData", {{"ProfileServerData", {{"fD", {{"uI", frames}}}}}}}});
    };
    std::vector<int> known(KNOWN); // which take a while to merge
    std::iota(known.begin(), known.end(), DEVICES);
    CurlTransport network;
    network.Start(DEVICES, save(known));
    size_t answered = 0;
    EXPECT_TRUE(Happens([&] { return (answered += network.Collect().size()) == 1; }));
    for (int device = 0; device < DEVICES; ++device)
        network.Start(device, save({device}));
    EXPECT_TRUE(Happens([&] { return (answered += network.Collect().size()) == 1 + DEVICES; }));
    EXPECT_EQ(player.Call("/ScoreAPI/get", {{"GetUserData", true}})
                  .json["userData"]["ProfileServerData"]["fD"]["uI"]
                  .size(),
              size_t(DEVICES + KNOWN));
}

/// One of an older service, which kept them however long they were.
TEST_F(ServiceProgress, KeepsNobodyWaitingWhileALongRecordIsMerged) {
    player.Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 9}}}});
    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 50000) "
                   "UPDATE records SET UserData = json_set(UserData, '$.ProfileServerData', "
                   "json_object('fD', json_object('uI', (SELECT json_group_array(i) FROM n))))");
    const ServicePlayer other(service);
    CurlTransport network;
    network.Start(1, player.Request("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 10}}}}));
    std::vector<std::pair<int, HttpReply>> replies;
    int served = 0;
    EXPECT_TRUE(Happens([&] { return !(replies = network.Collect()).empty(); },
                        [&] { served += other.Call("/AccountAPI/current").Status() == 0; }));
    EXPECT_EQ(replies.at(0).second.status, 200);
    EXPECT_GT(served, 5);
}

TEST_F(ServiceProgress, LetsNoWrongClockWinForEver) {
    const nlohmann::json data = Merged(
        {{"LastActivity", "2026-05-03T10:00:00Z"}, {"Hat", "red"}},
        {{"LastActivity", "2036-05-03T10:00:00Z"},
         {"m_GoldenPassData", {{"CurrentSeasonEndDate", "2036-05-31T00:00:00Z"}, {"CurrentTier", 30}}}});
    EXPECT_EQ(data["LastActivity"], "2026-05-03T10:00:00Z");
    EXPECT_FALSE(data.contains("m_GoldenPassData"));
}

TEST_F(ServiceProgress, TakesOverAnOldIdentityThatALoginProves) {
    const std::string email = "kim@example.org";
    player.Prove(email);
    const auto signedIn = player.Call("/AccountAPI/provider",
                                      {{"Provider", "google"}, {"Username", email}, {"Otp", service.Code()}});
    const std::string token = signedIn.json.value("Token", "");
    const std::string old =
        player.Call("/AccountAPI/identity", {{"Logins", {{"google", token}}}}).json.value("IdentityId", "");
    ASSERT_NE(old, "");
    service.Change("INSERT INTO scores VALUES ('orbrush', '" + old + "', 4, 900, 1);" +
                   "INSERT INTO records VALUES ('orbrush', '" + old + "', '{\"MaxLevel\":5}')");

    const auto ask = [&] {
        return player.Call("/ScoreAPI/get", {{"OldUserId", old}, {"GetUserData", true}}).json;
    };
    EXPECT_TRUE(ask()["Scores"].empty()) << "anybody could name it";
    player.Call("/AccountAPI/link", {{"Credential", {{"Provider", "google"}, {"Token", token}}}});
    const ServiceJson answer = ask();
    EXPECT_EQ(answer["oldUserData"]["MaxLevel"], 5);
    ASSERT_EQ(answer["Scores"].size(), 1u);
    EXPECT_EQ(answer["Scores"][0]["UserId"], player.userId);
    EXPECT_EQ(player.Call("/ScoreAPI/get").json["Scores"].size(), 1u) << "for good";
}

TEST_F(ServiceProgress, IsOnTheDiskWhenItIsAnswered) {
    player.Call("/ScoreAPI/save", {{"Scores", {Score(1, 500, 3)}}});
    service.Restart();
    EXPECT_EQ(player.Call("/ScoreAPI/get").json["Scores"].size(), 1u);
}

} // namespace orbrush
