#include "tests/support/service_fixture.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

struct ServiceLinks : testing::Test {
    static constexpr const char* NAME = "Some\nbody <with> a very long name";
    TestService service;
    ServicePlayer ada{service}, bob{service};

    static int Save(const ServicePlayer& from, const ServicePlayer& to, bool isReferral = true) {
        return from
            .Call("/LinkFriendsAPI/save", {{"GameId", "orbrush"},
                                           {"UserId", from.userId},
                                           {"FriendId", to.userId},
                                           {"UserName", "Bob"},
                                           {"UserDp", "4"},
                                           {"IsReferral", isReferral},
                                           {"FriendRewards", {{{"Coins", 9999}}}}})
            .Status();
    }
    static ServiceJson LinksOf(const ServicePlayer& player) {
        return player.Call("/LinkFriendsAPI/get", {{"UserId", player.userId}}).json["linkFriends"];
    }
    static int CoinsFor(const ServicePlayer& player) {
        int coins = 0;
        for (const ServiceJson& link : LinksOf(player))
            for (const ServiceJson& reward : link.value("FriendRewards", ServiceJson::array()))
                coins += reward["Coins"].get<int>();
        return coins;
    }
    std::string TokenOf(const ServicePlayer& player, const std::string& provider, const std::string& email) {
        player.Call("/CredentialAPI/sendOtp", {{"Username", email}});
        return player
            .Call("/AccountAPI/provider",
                  {{"Provider", provider}, {"Username", email}, {"Otp", service.Code()}, {"Name", NAME}})
            .json["Token"];
    }
    /// So that the player is somebody.
    std::string SignIn(const ServicePlayer& player, const std::string& email) {
        const std::string token = TokenOf(player, "facebook", email);
        player.Call("/AccountAPI/link", {{"Credential", {{"Provider", "facebook"}, {"Token", token}}}});
        return token;
    }
};

} // namespace

TEST_F(ServiceLinks, PayForAFriendWhoWasBroughtOnceAndOnOneDevice) {
    EXPECT_EQ(Save(bob, ada), 0);
    EXPECT_EQ(CoinsFor(ada), 0) << "who has no login may be anybody";
    SignIn(bob, "bob@example.org");
    EXPECT_EQ(CoinsFor(ada), 10);
    EXPECT_EQ(CoinsFor(ada), 10) << "the reply may have been lost";
    EXPECT_EQ(CoinsFor(bob), 0);

    const std::string token = SignIn(ada, "ada@example.org"), session = ServicePlayer::DrawSession();
    ServicePlayer elsewhere(service);
    elsewhere.Become(
        elsewhere.Call("/AccountAPI/signIn",
                       {{"Session", session}, {"Credential", {{"Provider", "facebook"}, {"Token", token}}}}),
        session);
    ASSERT_EQ(elsewhere.userId, ada.userId);
    EXPECT_EQ(LinksOf(elsewhere).size(), 1u);
    EXPECT_EQ(CoinsFor(elsewhere), 0);

    const ServicePlayer eve(service);
    EXPECT_EQ(Save(bob, eve), 0);
    EXPECT_EQ(CoinsFor(eve), 0) << "he came only once";
    EXPECT_EQ(Save(eve, ada, false), 0);
    SignIn(eve, "eve@example.org");
    EXPECT_EQ(CoinsFor(ada), 10) << "a friend, but not brought";
}

TEST_F(ServiceLinks, BringFriendsOnTheLeaderboardAlsoThoseOfTheSameName) {
    const std::string adasToken = SignIn(ada, "ada@example.org"), bobsToken = SignIn(bob, "bob@example.org");
    EXPECT_EQ(Save(bob, ada, false), 0);
    const auto scores = [](const ServicePlayer& player, const std::string& token, int score) {
        std::vector<int> found;
        const auto board = player.Call("/AccountAPI/leaderboard",
                                       {{"Token", token}, {"Leaderboard", "LevelScore"}, {"Score", score}});
        for (const ServiceJson& row : board.json["Table"])
            if (row["Name"].get<std::string>().starts_with("Somebody"))
                found.push_back(row["Score"]);
        return found;
    };
    EXPECT_EQ(scores(ada, adasToken, 5000), (std::vector{5000, 1}));
    scores(bob, bobsToken, 3000);
    EXPECT_EQ(scores(ada, adasToken, 0), (std::vector{5000, 3000}));

    const ServicePlayer kim(service);
    SignIn(kim, "kim@example.org");
    EXPECT_EQ(Save(kim, ada, false), 0);
    scores(kim, TokenOf(kim, "playgames", "kim@work.example"), 2000);
    EXPECT_EQ(scores(ada, adasToken, 0), (std::vector{5000, 3000, 2000})) << "once, whatever his address";
}

TEST_F(ServiceLinks, AreBetweenTwoWhoExist) {
    ServicePlayer nobody = ada;
    nobody.userId = "nobody";
    EXPECT_EQ(Save(ada, nobody), 4);
    EXPECT_EQ(Save(ada, ada), 1);
    EXPECT_EQ(bob.Call("/LinkFriendsAPI/save", {{"UserId", ada.userId}, {"FriendId", bob.userId}}).Status(),
              2);
    EXPECT_EQ(bob.Call("/LinkFriendsAPI/get", {{"UserId", ada.userId}}).Status(), 2);

    EXPECT_EQ(Save(bob, ada), 0);
    EXPECT_EQ(Save(bob, ada, false), 0);
    ASSERT_EQ(LinksOf(ada).size(), 1u);
    EXPECT_EQ(LinksOf(ada)[0]["IsReferral"], true);
}

TEST_F(ServiceLinks, AreNotMadeWithEverybody) {
    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 60) INSERT INTO "
                   "accounts SELECT 'orbrush', 'stranger' || i, '', 0 FROM n");
    int made = 0;
    for (int i = 1; i <= 60; ++i) {
        ServicePlayer stranger = ada;
        stranger.userId = "stranger" + std::to_string(i);
        made += Save(bob, stranger) == 0;
    }
    EXPECT_EQ(made, 50) << "a day";
    ServicePlayer known = ada;
    known.userId = "stranger1";
    EXPECT_EQ(Save(bob, known), 0) << "with a new face";
}

TEST_F(ServiceLinks, MakeFriendsInTheSocialNetwork) {
    const std::string token = SignIn(ada, "ada@example.org");
    const auto friends = [&] { return ada.Call("/AccountAPI/friends", {{"Token", token}}).json["Friends"]; };
    Save(bob, ada);
    const size_t before = friends().size();
    SignIn(bob, "bob@example.org");
    bob.Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 77}}}});
    ASSERT_EQ(friends().size(), before + 1);
    EXPECT_EQ(friends()[0]["UserId"], bob.userId);
    EXPECT_EQ(friends()[0]["Name"], "Somebody <with> a ve") << "as his account is called, not his request";
    EXPECT_EQ(LinksOf(ada)[0]["UserName"], friends()[0]["Name"]);
    EXPECT_EQ(friends()[0]["Face"], 4);
    EXPECT_EQ(friends()[0]["MaxLevel"], 77);
}

} // namespace orbrush
