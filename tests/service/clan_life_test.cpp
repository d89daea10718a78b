#include "tests/support/clan_mate.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace orbrush {
namespace {

struct ServiceClanLife : testing::Test {
    TestService service;
    ClanMate ada{service, "Ada", 30};

    static ServiceJson OpenClan(const ClanMate& player, const std::string& type = "Open") {
        const ServiceJson clans = player.Clan("suggest").json["ClanList"];
        for (const ServiceJson& clan : clans)
            if (clan["Type"] == type)
                return clan;
        return {};
    }
    static int Helped(const ClanMate& player, const std::string& request) {
        for (const ServiceJson& message : player.Chat())
            if (message["MessageId"] == request)
                return message["GiftRequestData"].value("Count", 0);
        return -1;
    }
    int Rows(const char* table) const { return service.Count(table); }
};

} // namespace

TEST_F(ServiceClanLife, WelcomesANewPlayerWithinAMinute) {
    EXPECT_EQ(ada.Clan("suggest").json["ClanList"].size(), 10u);
    const ServiceJson clan = OpenClan(ada);
    const auto before = ada.Clan("getAllClanPlayers", {{"ClanId", clan["ClanId"]}}).json["ClanPlayerList"];
    EXPECT_EQ(before.size(), clan["TotalMembers"]);
    EXPECT_EQ(ada.Join(clan["ClanId"]).Status(), 0);
    const ServiceJson after = ada.Me()["ClanPlayerList"];
    ASSERT_EQ(after.size(), before.size() + 1) << "they are the same, now that they are written down";
    for (size_t i = 0; i < before.size(); ++i)
        EXPECT_EQ(after[i]["PlayerData"], before[i]["PlayerData"]);
    const size_t lines = ada.Lines().size();
    EXPECT_GT(lines, 20u);
    PassTime(service, 1.0 / 60);
    EXPECT_EQ(ada.Lines().size(), lines + 1) << "a welcome";
}

TEST_F(ServiceClanLife, IsTheSameHoweverOftenOneLooks) {
    TestService other;
    const ClanMate eager(other, "Ada", 30);
    const std::string clan = OpenClan(ada)["ClanId"];
    ada.Join(clan);
    eager.Join(clan);
    for (int i = 0; i < 48; ++i) {
        PassTime(other, 0.5);
        eager.Me();
    }
    PassTime(service, 24);
    EXPECT_EQ(ada.Lines(), eager.Lines());
    const std::vector<std::string> lines = ada.Lines();
    EXPECT_EQ(std::set<std::string>(lines.begin(), lines.end()).size(), lines.size())
        << "somebody repeats himself";
}

TEST_F(ServiceClanLife, HelpsAndAnswers) {
    ada.Join(OpenClan(ada)["ClanId"]);
    const std::string request = ada.AskForHelp().json["Chat"]["MessageId"];
    PassTime(service, 1.0 / 60);
    EXPECT_EQ(Helped(ada, request), 0) << "nobody is that fast";
    PassTime(service, 20.0 / 60);
    EXPECT_EQ(Helped(ada, request), 1);
    PassTime(service, 2);
    EXPECT_EQ(Helped(ada, request), 3);

    int answered = 0;
    for (int i = 0; i < 12; ++i) {
        ada.Write("good morning number " + std::to_string(i));
        const size_t before = ada.Lines().size();
        PassTime(service, 5.0 / 60);
        answered += ada.Lines().size() > before;
    }
    EXPECT_GT(answered, 2);
    EXPECT_LT(answered, 12);
}

TEST_F(ServiceClanLife, GoesOnWhenAClockWasPutBack) {
    PassTime(service, 24 * 20);
    ada.Join(OpenClan(ada)["ClanId"]);
    ada.Write("It is the future");
    ada.AskForHelp();
    PassTime(service, -24 * 20);
    const std::string request = ada.AskForHelp().json["Chat"]["MessageId"];
    PassTime(service, 2);
    EXPECT_EQ(Helped(ada, request), 3);
    EXPECT_EQ(ada.Lines(ada.userId).size(), 1u);
}

TEST_F(ServiceClanLife, FillsANewClanAndKeepsItsBounds) {
    const std::string clan = ada.Create("Fresh");
    PassTime(service, 4.0 / 60);
    EXPECT_EQ(ada.Me()["ClanPlayerList"].size(), 1u);
    PassTime(service, 2.0 / 60);
    EXPECT_EQ(ada.Me()["ClanPlayerList"].size(), 2u);
    PassTime(service, 24);
    EXPECT_NEAR(double(ada.Me()["ClanPlayerList"].size()), 11, 2);
    for (int day = 0; day < 14; ++day) {
        PassTime(service, 24);
        ada.Write("Day " + std::to_string(day));
    }
    EXPECT_EQ(ada.Me()["ClanPlayerList"].size(), 25u);
    EXPECT_GT(ada.Chat().size(), 140u);
    EXPECT_LE(Rows("messages"), 310);
    EXPECT_LE(Rows("donations"), 100);

    // Who lets nobody in has some who wait, and whom he sends away stays away.
    const ClanMate bob(service, "Bob");
    bob.Create("Shut", "Closed");
    PassTime(service, 24);
    std::set<std::string> declined;
    const ServiceJson waiting = bob.Me()["ClanPlayerList"];
    for (const ServiceJson& player : waiting)
        if (player["ClanData"]["Role"] == "Pending") {
            declined.insert(player["PlayerId"]);
            EXPECT_EQ(bob.Clan("kickClanPlayer", {{"PlayerIdToKick", player["PlayerId"]}}).Status(), 0);
        }
    EXPECT_GT(declined.size(), 5u);
    PassTime(service, 72);
    const ServiceJson later = bob.Me()["ClanPlayerList"];
    for (const ServiceJson& player : later)
        EXPECT_FALSE(declined.contains(player["PlayerId"]));
}

TEST_F(ServiceClanLife, AcceptsWithinTheHour) {
    const ServiceJson clan = OpenClan(ada, "Closed");
    EXPECT_EQ(ada.Join(clan["ClanId"]).json["ClanPlayer"]["ClanData"]["Role"], "Pending");
    PassTime(service, 1);
    EXPECT_EQ(ada.Me()["ClanPlayer"]["ClanData"]["Role"], "Member");

    // The leader is one who doesn't exist, but what he does has the same rules.
    std::string leader;
    const ServiceJson mates = ada.Me()["ClanPlayerList"];
    for (const ServiceJson& player : mates)
        if (player["ClanData"]["Role"] == "Leader")
            leader = player["PlayerId"];
    EXPECT_EQ(CallAs(service, leader, "/ClansAPI/kickClanPlayer", {{"PlayerIdToKick", ada.userId}}).Status(),
              0);
    EXPECT_FALSE(ada.Me()["ClanPlayer"].contains("ClanId"));
}

TEST_F(ServiceClanLife, SpeaksTheLanguageThatThePlayerHasChosen) {
    const auto says = [this](const char* word) {
        std::string all;
        for (const std::string& line : ada.Lines())
            all += line + "\n";
        return all.find(word) != std::string::npos;
    };
    service.language = "DE";
    const std::string clan = OpenClan(ada)["ClanId"];
    ada.Join(clan);
    EXPECT_TRUE(says(" ich "));
    EXPECT_FALSE(says(" que "));

    service.language = "FR"; // a guest changes nothing
    const ClanMate bob(service, "Bob");
    PassTime(service, 1);
    bob.Join(clan);
    PassTime(service, 24);
    bob.Me();
    service.language = "DE";
    EXPECT_FALSE(says(" que "));
    service.language = "FR";
    ada.Me();
    PassTime(service, 24);
    EXPECT_TRUE(says(" que "));
}

} // namespace orbrush
