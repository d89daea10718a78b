#include "tests/support/service_fixture.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

struct ServiceAccounts : testing::Test {
    TestService service;

    static ServiceJson ByEmail(const std::string& email, const std::string& password) {
        return {{"Provider", "password"}, {"Email", email}, {"Password", password}};
    }
    /// The provider's sheet, filled in.
    ServiceJson ByProvider(const ServicePlayer& player, const std::string& provider,
                           const std::string& email) {
        NextMinute();
        player.Call("/CredentialAPI/sendOtp", {{"Username", email}});
        const auto answer = player.Call(
            "/AccountAPI/provider", {{"Provider", provider}, {"Username", email}, {"Otp", service.Code()}});
        return {{"Provider", provider}, {"Token", answer.json.value("Token", "")}};
    }
    static ServicePlayer::Answer Link(const ServicePlayer& player, const ServiceJson& credential) {
        return player.Call("/AccountAPI/link", {{"Credential", credential}});
    }
    void NextMinute() {
        const int minute = std::stoi(service.time.substr(14, 2)) + 1;
        service.time.replace(14, 2, (minute < 10 ? "0" : "") + std::to_string(minute));
    }
};

} // namespace

TEST_F(ServiceAccounts, FindTheirPlayerOnAnotherDevice) {
    const ServicePlayer first(service);
    const std::string secret = first.Prove("ada@example.org");
    const auto linked = Link(first, ByEmail("Ada@Example.org", secret));
    EXPECT_EQ(linked.json["Account"]["Providers"], ServiceJson{"password"});
    EXPECT_EQ(linked.json["Account"]["Email"], "ada@example.org");

    NextMinute();
    ServicePlayer second(service);
    const std::string before = second.userId, oldSession = second.session,
                      session = ServicePlayer::DrawSession();
    EXPECT_EQ(second.Prove("ada@example.org"), secret) << "the secret is the same for ever";
    const ServiceJson wanted = {{"Session", session}, {"Credential", ByEmail("ada@example.org", secret)}};
    EXPECT_EQ(second.Call("/AccountAPI/signIn", wanted).json["Account"]["UserId"], first.userId);
    // The reply was lost, so the game still has the old session, and asks again.
    EXPECT_EQ(second.Call("/AccountAPI/current").json["Account"]["UserId"], before);
    second.Become(second.Call("/AccountAPI/signIn", wanted), session);
    EXPECT_EQ(second.userId, first.userId);
    EXPECT_EQ(second.Call("/AccountAPI/current").Status(), 0);
    const ServicePlayer left(service, oldSession);
    EXPECT_EQ(left.Call("/AccountAPI/current").Status(), 4) << "the account that was left is gone";

    service.Restart();
    EXPECT_EQ(second.Call("/AccountAPI/current").Status(), 0);
    EXPECT_EQ(second.Call("/AccountAPI/signOut").Status(), 0);
    EXPECT_EQ(second.Call("/AccountAPI/current").Status(), 4);
    EXPECT_EQ(first.Call("/AccountAPI/current").Status(), 0) << "the other device stays signed in";
}

TEST_F(ServiceAccounts, OutliveDamagedKeys) {
    const ServicePlayer first(service);
    Link(first, ByProvider(first, "facebook", "ada@example.org"));
    service.folder.Write("service/service.key", "");
    service.folder.Write("secrets/service_key.json", "{\"key\": \"dGhpcyBpcyB0b28g");
    service.Restart();
    service.key = ServiceKey::ReadOrMake(service.Secrets());

    EXPECT_EQ(first.Call("/AccountAPI/current").json["Account"]["UserId"], first.userId);
    const ServicePlayer second(service);
    const ServiceJson wanted = {{"Session", ServicePlayer::DrawSession()},
                                {"Credential", ByProvider(second, "facebook", "ada@example.org")}};
    EXPECT_EQ(second.Call("/AccountAPI/signIn", wanted).json["Account"]["UserId"], first.userId);
}

TEST_F(ServiceAccounts, AreOneForALostReply) {
    const ServicePlayer player(service);
    const auto again = PostRaw(service, "/AccountAPI/anonymous", SealToken(service, ""), "",
                               ServiceJson{{"Session", player.session}}.dump());
    EXPECT_EQ(again.json["Account"]["UserId"], player.userId);
}

TEST_F(ServiceAccounts, TellWhoseALoginIs) {
    const ServicePlayer ada(service), bob(service);
    const ServiceJson byEmail = ByEmail("ada@example.org", ada.Prove("ada@example.org"));
    const ServiceJson byFacebook = ByProvider(ada, "facebook", "ada@example.org");
    EXPECT_EQ(Link(ada, byEmail).Status(), 0);
    EXPECT_EQ(Link(ada, byFacebook).Status(), 0);
    EXPECT_EQ(Link(ada, byFacebook).Status(), 0) << "it is linked already";
    EXPECT_EQ(Link(ada, ByProvider(ada, "facebook", "other@example.org")).Status(), 14);
    EXPECT_EQ(Link(ada, ByEmail("ada@example.org", "guess")).Status(), 11);
    EXPECT_EQ(Link(ada, {{"Provider", "google"}, {"Token", byFacebook["Token"]}}).Status(), 2);

    EXPECT_EQ(Link(bob, byFacebook).Status(), 10);
    EXPECT_EQ(Link(bob, byEmail).Status(), 12);
    const ServiceJson byGoogle = ByProvider(bob, "google", "ada@example.org");
    EXPECT_EQ(Link(bob, byGoogle).Status(), 12);
    const auto signIn = [&](const ServiceJson& credential) {
        return bob.Call("/AccountAPI/signIn",
                        {{"Session", ServicePlayer::DrawSession()}, {"Credential", credential}});
    };
    EXPECT_EQ(signIn(byGoogle).Status(), 13);
    EXPECT_EQ(bob.Call("/AccountAPI/methods", {{"Email", "ada@example.org"}}).json["Providers"],
              (ServiceJson{"password", "facebook"}));
    EXPECT_EQ(signIn(byFacebook).json["Account"]["UserId"], ada.userId);
    EXPECT_NE(signIn(ByProvider(bob, "google", "new@example.org")).json["Account"]["UserId"], ada.userId);
}

TEST_F(ServiceAccounts, GiveNoPasswordToWhoOnlyNamesAnAddress) {
    const ServicePlayer owner(service), thief(service);
    const ServiceJson address = {{"Username", "ada@example.org"}};
    Link(owner, ByEmail("ada@example.org", owner.Prove("ada@example.org")));
    EXPECT_EQ(thief.Call("/CredentialAPI/getEmailCred", address).Status(), 2);
    EXPECT_EQ(thief.Call("/AccountAPI/methods", {{"Email", "ada@example.org"}}).json["Providers"],
              ServiceJson::array());
    // The owner's letter is of no use to another session.
    NextMinute();
    owner.Call("/CredentialAPI/sendOtp", address);
    const ServiceJson stolen = {{"Username", "ada@example.org"}, {"Otp", service.Code()}};
    const auto refused = thief.Call("/CredentialAPI/validateOtp", stolen);
    EXPECT_EQ(refused.json["ErrorMessage"], "validateOtp: Otp is invalid");
    EXPECT_FALSE(refused.json.contains("Secret"));

    EXPECT_EQ(owner.Call("/CredentialAPI/validateOtp", stolen).Status(), 0);
    EXPECT_EQ(owner.Call("/CredentialAPI/validateOtp", stolen).Status(), 0) << "the first reply may be lost";
    const auto own = owner.Call("/CredentialAPI/getEmailCred", address);
    EXPECT_EQ(own.json["Secret"].get<std::string>().size(), 64u);
    EXPECT_EQ(own.json["IsNewLogin"], false);
}

TEST_F(ServiceAccounts, LetNobodyGuessCodes) {
    const ServicePlayer player(service);
    const auto send = [&] {
        return player.Call("/CredentialAPI/sendOtp", {{"Username", "ada@example.org"}}).Status();
    };
    const auto check = [&](const std::string& code) {
        return player.Call("/CredentialAPI/validateOtp", {{"Username", "ada@example.org"}, {"Otp", code}})
            .Status();
    };
    const auto guess = [&] { return check(service.Code() == "000000" ? "000001" : "000000"); };
    EXPECT_EQ(player.Call("/CredentialAPI/sendOtp", {{"Username", "no address"}}).Status(), 1);
    EXPECT_EQ(send(), 0);
    const std::string first = service.Code();
    EXPECT_EQ(first.find_first_not_of("0123456789"), first.npos) << first;
    EXPECT_EQ(send(), 0);
    EXPECT_EQ(service.Code(), first) << "a new code only each half minute";
    EXPECT_EQ(guess(), 1);
    EXPECT_EQ(guess(), 1);
    EXPECT_EQ(guess(), 6) << "three wrong ones spoil it";
    EXPECT_EQ(check(first), 6);
    EXPECT_EQ(send(), 6) << "and there is no other at once";

    for (int letter = 0; letter < 4; ++letter) {
        NextMinute();
        EXPECT_EQ(send(), 0);
        for (int i = 0; i < 3; ++i)
            guess();
    }
    NextMinute();
    EXPECT_EQ(send(), 6) << "five an hour";
    service.time = "2026-05-04T12:00:00";
    EXPECT_EQ(send(), 0);
    service.time = "2026-05-04T12:11:00";
    EXPECT_EQ(check(service.Code()), 1) << "it is too old";
}

TEST_F(ServiceAccounts, TellStrangersNothingOfTheirAddresses) {
    const ServicePlayer erika(service), stranger(service);
    const ServiceJson login = ByProvider(erika, "playgames", "erika.m@example.org");
    Link(erika, login);
    erika.Call("/AccountAPI/leaderboard",
               {{"Token", login["Token"]}, {"Leaderboard", "LevelScore"}, {"Score", 5000}});
    const auto best = [&] {
        return stranger.Call("/AccountAPI/leaderboard", {{"Leaderboard", "LevelScore"}}).json["Table"][0];
    };
    EXPECT_EQ(best()["Name"], "Guest");
    const ServiceJson link = {{"FriendId", erika.userId}, {"FriendName", "erika.m"}}; // as old games have it
    EXPECT_EQ(stranger.Call("/LinkFriendsAPI/save", link).json["linkFriend"]["FriendName"], "Guest");
    EXPECT_EQ(erika.Call("/LinkFriendsAPI/get").json["linkFriends"][0]["FriendName"], "Guest");
    erika.Call("/ScoreAPI/save", {{"UserData", {{"MadeUpName", "TidyElk1"}}}});
    EXPECT_EQ(best()["Name"], "TidyElk1") << "as she is called in the game";
}

TEST_F(ServiceAccounts, HaveTwentySessionsAtMost) {
    const ServicePlayer first(service);
    const ServiceJson login = ByEmail("ada@example.org", first.Prove("ada@example.org"));
    Link(first, login);
    for (int device = 2; device <= 21; ++device) {
        EXPECT_EQ(first.Call("/AccountAPI/current").Status(), 0) << device;
        const ServicePlayer next(service);
        next.Call("/AccountAPI/signIn", {{"Session", ServicePlayer::DrawSession()}, {"Credential", login}});
    }
    EXPECT_EQ(first.Call("/AccountAPI/current").Status(), 4) << "the oldest one goes";
}

TEST_F(ServiceAccounts, GiveToOneDeviceWhatOnlyOneMayPayOut) {
    const ServicePlayer phone(service);
    const ServiceJson login = ByEmail("ada@example.org", phone.Prove("ada@example.org"));
    Link(phone, login);
    ServicePlayer tablet(service);
    const std::string session = ServicePlayer::DrawSession();
    tablet.Become(tablet.Call("/AccountAPI/signIn", {{"Session", session}, {"Credential", login}}), session);
    const auto claim = [](const ServicePlayer& device, const ServiceJson& names) {
        return device.Call("/AccountAPI/claim", {{"Names", names}}).json;
    };
    EXPECT_EQ(claim(phone, {"a", "b"})["Mine"], (ServiceJson{"a", "b"}));
    EXPECT_EQ(claim(phone, {"a"})["Mine"], (ServiceJson{"a"})) << "the first reply may be lost";
    EXPECT_EQ(claim(tablet, {"a", "c"})["Mine"], (ServiceJson{"c"}));
    EXPECT_EQ(claim(ServicePlayer(service), {"a"})["Mine"], (ServiceJson{"a"})) << "another player's";
    for (const ServiceJson& unsound : {ServiceJson(std::vector<std::string>(61, "a")),
                                       ServiceJson{std::string(41, 'a')}, ServiceJson{""}, ServiceJson("a")})
        EXPECT_EQ(claim(phone, unsound)["Status"], 1) << unsound;

    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 20000) "
                   "INSERT INTO claims SELECT 'orbrush', '" +
                   phone.userId + "', 'old' || i, '' FROM n");
    EXPECT_EQ(claim(phone, {"d"})["Status"], 5) << "nobody plays that long";
}

TEST_F(ServiceAccounts, KnowWhatProvidersKnowOfTheirPeople) {
    const ServicePlayer ada(service), bob(service);
    const std::string adasToken = ByProvider(ada, "facebook", "ada@example.org")["Token"],
                      adasOther = ByProvider(ada, "google", "ada@example.org")["Token"],
                      bobsToken = ByProvider(bob, "google", "bob@example.org")["Token"];

    // Friends who play get on from day to day.
    const auto friends = [&] {
        return ada.Call("/AccountAPI/friends", {{"Token", adasToken}}).json["Friends"];
    };
    const ServiceJson today = friends();
    ASSERT_EQ(today.size(), 5u);
    service.time = "2026-05-14T10:00:00";
    const ServiceJson later = friends();
    for (size_t i = 0; i < today.size(); ++i)
        EXPECT_GT(later[i]["MaxLevel"], today[i]["MaxLevel"]) << today[i];
    EXPECT_EQ(ada.Call("/AccountAPI/friends", {{"Token", adasToken + "0"}}).Status(), 2);

    // The leaderboard keeps the best of each.
    const auto submit = [](const ServicePlayer& player, const std::string& token, int score) {
        return player.Call("/AccountAPI/leaderboard",
                           {{"Token", token}, {"Leaderboard", "LevelScore"}, {"Score", score}});
    };
    EXPECT_EQ(submit(ada, adasToken, 0).json["Rank"], 0);
    EXPECT_EQ(submit(ada, adasToken, 5000).json["Rank"], 1);
    EXPECT_EQ(submit(bob, bobsToken, 9000).json["Rank"], 1);
    const auto board = submit(ada, adasToken, 20).json;
    EXPECT_EQ(board["Score"], 5000);
    EXPECT_EQ(board["Rank"], 2);
    EXPECT_EQ(board["Table"].size(), 7u);
    EXPECT_EQ(submit(ada, adasToken, -1).Status(), 1);
    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 60) "
                   "INSERT INTO boards SELECT 'orbrush', 'LevelScore', i, 9000 FROM n");
    const auto full = submit(ada, adasToken, 20).json;
    EXPECT_EQ(full["Rank"], 62) << "also beyond the table";
    EXPECT_EQ(full["Table"].size(), 50u);
    EXPECT_EQ(submit(bob, bobsToken, 20).json["Rank"], 1) << "as the table has him";

    // An id for who signs in elsewhere, whichever of the logins it is.
    const auto identity = [](const ServicePlayer& player, const ServiceJson& logins) {
        return player.Call("/AccountAPI/identity", {{"Logins", logins}}).json;
    };
    const ServiceJson id = identity(ada, {{"facebook", adasToken}})["IdentityId"];
    EXPECT_EQ(identity(ada, {{"facebook", adasToken}, {"google", adasOther}})["IdentityId"], id);
    EXPECT_EQ(identity(ada, {{"google", adasOther}})["IdentityId"], id);
    EXPECT_NE(identity(bob, {{"google", bobsToken}})["IdentityId"], id);
    EXPECT_EQ(identity(ada, {{"facebook", adasToken}, {"google", bobsToken}})["ErrorMessage"],
              "Logins don't match");
    EXPECT_EQ(identity(ada, {{"facebook", "nonsense"}})["ErrorMessage"], "Invalid login token");
}

} // namespace orbrush
