#include "tests/support/clan_mate.h"

#include <gtest/gtest.h>
#include <set>

namespace orbrush {
namespace {

/// For what players do among themselves: their clan is full, so nobody else joins.
struct ServiceChat : testing::Test {
    TestService service;
    ClanMate ada{service, "Ada"}, bob{service, "Bob"}, eve{service, "Eve"};
    const std::string clan = ada.Create("Among us");

    void SetUp() override {
        EXPECT_EQ(bob.Join(clan).Status(), 0);
        EXPECT_EQ(eve.Join(clan).Status(), 0);
        service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 30) INSERT "
                       "INTO members "
                       "SELECT 'orbrush', 'somebody' || i, '" +
                       clan + "', 'Member', 0, 30, '{}', 0, 0, 0, '', 0 FROM n");
    }
    /// As the game sees it: 1/3, with the ids of who helped.
    static ServiceJson Request(const ClanMate& by, const std::string& id) {
        for (const ServiceJson& message : by.Chat())
            if (message["MessageId"] == id)
                return message["GiftRequestData"];
        return {};
    }
};

} // namespace

TEST_F(ServiceChat, CarriesWhatWasWrittenSinceOnce) {
    const auto first = ada.Write("Hello Bob");
    const std::string read = first.json["NextFromDateUpdated"];
    bob.Write("Hello Ada");
    bob.Write("How are you?");
    const auto second = ada.Write("Fine!", read);
    ASSERT_EQ(second.json["ChatList"].size(), 3u);
    EXPECT_EQ(second.json["ChatList"][0]["TextData"]["Message"], "Fine!") << "the newest first";
    EXPECT_EQ(second.json["ChatList"][2]["TextData"]["Message"], "Hello Ada");
    EXPECT_EQ(ada.Write("From the future", "2027-01-01T00:00:00Z").json["ChatList"].size(), 1u);
    EXPECT_EQ(bob.Lines(), (std::vector<std::string>{"Hello Bob", "Hello Ada", "How are you?", "Fine!",
                                                     "From the future"}));
}

TEST_F(ServiceChat, OutlivesWhoComesAndGoes) {
    const size_t before = ada.Chat().size();
    const ClanMate stranger(service, "Stan");
    int joined = 0;
    for (int i = 0; i < 12; ++i) {
        joined += stranger.Join(clan).Status() == 0;
        stranger.Clan("leave");
    }
    EXPECT_EQ(joined, 10) << "in an hour";
    EXPECT_EQ(ada.Chat().size(), before + 1) << "all that is left of it";
    for (int i = 0; i < 40; ++i) {
        const std::string guest = "guest" + std::to_string(i);
        CallAs(service, guest, "/ClansAPI/join", {{"ClanId", clan}, {"MaxLevel", 40}});
        CallAs(service, guest, "/ClansAPI/leave", ServiceJson::object());
    }
    EXPECT_EQ(ada.Chat().size(), 31u) << "her own note, and the last thirty";
}

TEST_F(ServiceChat, OutlivesWhoTalksOnAndOn) {
    ada.Write("Dinner is at eight");
    service.Change(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 140) INSERT INTO "
        "messages SELECT 'orbrush', '" +
        clan + "', 1000 * unixepoch('2026-05-04 10:00:01') + i, 'Text', '" + eve.userId +
        "', '{\"Message\":\"and on\"}' FROM n");
    PassTime(service, 1.0 / 60);
    EXPECT_EQ(eve.Write("and at last").Status(), 0);
    EXPECT_EQ(eve.Lines(eve.userId).size(), 100u);
    EXPECT_EQ(ada.Lines(ada.userId).size(), 1u);
}

TEST_F(ServiceChat, OutlivesStrangersWhoTalkTogether) {
    ada.Write("Dinner is at eight");
    PassTime(service, 49);
    const ClanMate stan(service, "Stan"), olli(service, "Olli");
    EXPECT_EQ(stan.Join(clan).Status(), 0);
    EXPECT_EQ(olli.Join(clan).Status(), 0);
    service.Change(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 180) INSERT INTO "
        "messages SELECT 'orbrush', '" +
        clan + "', 1000 * unixepoch('2026-05-06 11:00:01') + i, 'Text', iif(i % 2, '" + stan.userId + "', '" +
        olli.userId + "'), '{\"Message\":\"and on\"}' FROM n");
    PassTime(service, 1.0 / 60);
    EXPECT_EQ(stan.Write("and at last").Status(), 0);
    EXPECT_EQ(ada.Lines(ada.userId).size(), 1u);
    EXPECT_EQ(ada.Lines().size(), 1u + 40);
    ada.Clan("kickClanPlayer", {{"PlayerIdToKick", stan.userId}});
    olli.Clan("leave");
    EXPECT_EQ(ada.Lines().size(), 1u) << "their words go with them";
}

TEST_F(ServiceChat, KeepsTheWordsOfWhoWasThereForLong) {
    bob.Write("Goodbye");
    eve.Write("and on");
    const auto kick = [&](const ClanMate& mate) {
        EXPECT_EQ(ada.Clan("kickClanPlayer", {{"PlayerIdToKick", mate.userId}}).Status(), 0);
    };
    kick(eve);
    PassTime(service, 49);
    bob.Clan("leave");
    EXPECT_EQ(ada.Lines(), std::vector<std::string>{"Goodbye"});

    service.Change("DELETE FROM members WHERE PlayerId LIKE 'somebody%'"); // so there is room again
    EXPECT_EQ(bob.Join(clan).Status(), 0);
    bob.Write("I forgot my hat");
    kick(bob);
    EXPECT_EQ(ada.Lines(), std::vector<std::string>{"Goodbye"}) << "only his last visit was short";
}

TEST_F(ServiceChat, OutlivesWrongClocks) {
    std::vector<std::string> said;
    const auto say = [&](const ClanMate& mate, const std::string& text) {
        said.push_back(text);
        EXPECT_EQ(mate.Write(text).Status(), 0);
        EXPECT_EQ(ada.Lines(), said);
    };
    say(ada, "Dinner is at eight");
    for (const int days : {20, -60, 400, -360}) { // the last is the right time again
        PassTime(service, 24 * days);
        say(bob, "Where have " + std::to_string(days) + " days gone?");
        say(eve, "Not again, after " + std::to_string(days));
    }
    EXPECT_EQ(ada.Clan("kickClanPlayer", {{"PlayerIdToKick", bob.userId}}).Status(), 0);
    EXPECT_EQ(ada.Lines(), said) << "he was there before the clock was put back";
}

TEST_F(ServiceChat, BringsHelpOnceFromEach) {
    const std::string request = ada.AskForHelp().json["Chat"]["MessageId"];
    EXPECT_EQ(ada.Help(request).Status(), 2) << "to oneself";
    const auto helped = bob.Help(request);
    ASSERT_EQ(helped.json["ChatList"].size(), 1u) << "only the request";
    EXPECT_EQ(helped.json["ChatList"][0]["GiftRequestData"]["Count"], 1);
    EXPECT_EQ(bob.Help(request).Status(), 5) << "each success is paid";
    EXPECT_EQ(bob.Help("nonsense").Status(), 4);
    EXPECT_EQ(CallAs(service, "somebody1", "/ClansAPI/createClanChat",
                     {{"ClanId", clan},
                      {"Type", "GiftDonation"},
                      {"GiftDonationData", {{"GiftRequestChatId", request}}}})
                  .Status(),
              0);
    EXPECT_EQ(eve.Help(request).Status(), 0);
    EXPECT_EQ(Request(ada, request)["DonorList"].size(), 3u);
    EXPECT_EQ(CallAs(service, "somebody2", "/ClansAPI/createClanChat",
                     {{"ClanId", clan},
                      {"Type", "GiftDonation"},
                      {"GiftDonationData", {{"GiftRequestChatId", request}}}})
                  .Status(),
              5)
        << "it takes three";
    EXPECT_EQ(bob.Me()["ClanPlayer"]["ClanData"]["WeeklyHelps"], 1);
    EXPECT_EQ(ada.Clan("get", {{"ClanId", clan}}).json["Clan"]["TotalHelps"], 3);

    service.time = "2026-05-04T17:59:00";
    EXPECT_EQ(ada.AskForHelp().Status(), 6);
    service.time = "2026-05-04T18:00:00";
    const std::string later = ada.AskForHelp().json["Chat"]["MessageId"];
    service.time = "2026-05-06T17:00:00";
    EXPECT_EQ(bob.Help(later).Status(), 5) << "too late";
    EXPECT_EQ(Request(bob, later), ServiceJson());
    service.time = "2026-05-11T00:00:00";
    EXPECT_FALSE(bob.Me()["ClanPlayer"]["ClanData"].contains("WeeklyHelps")) << "a new week";
    EXPECT_EQ(bob.Me()["ClanPlayer"]["ClanData"]["TotalHelps"], 1);
}

TEST_F(ServiceChat, BringsHelpAlsoAfterTheClockWasPutBack) {
    PassTime(service, 24 * 20);
    const std::string request = ada.AskForHelp().json["Chat"]["MessageId"];
    EXPECT_EQ(bob.Help(request).Status(), 0);
    PassTime(service, -24 * 19);
    EXPECT_EQ(ada.AskForHelp().Status(), 0);
}

/// Each device remembers by itself what it has taken of a request.
TEST_F(ServiceChat, ShowsOnesOwnRequestOnlyWhereItWasMade) {
    const std::string secret = ada.Prove("ada@example.org");
    const ServiceJson credential = {
        {"Provider", "password"}, {"Email", "ada@example.org"}, {"Password", secret}};
    EXPECT_EQ(ada.Call("/AccountAPI/link", {{"Credential", credential}}).Status(), 0);
    const std::string request = ada.AskForHelp().json["Chat"]["MessageId"];

    ClanMate tablet(service, "Ada");
    const std::string session = ServicePlayer::DrawSession();
    tablet.Become(tablet.Call("/AccountAPI/signIn", {{"Session", session}, {"Credential", credential}}),
                  session);
    ASSERT_EQ(tablet.userId, ada.userId);
    EXPECT_EQ(Request(tablet, request), ServiceJson());
    EXPECT_NE(Request(ada, request), ServiceJson());
    EXPECT_NE(Request(bob, request), ServiceJson());
}

} // namespace orbrush
