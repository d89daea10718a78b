#include "tests/support/clan_mate.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace orbrush {
namespace {

struct ServiceClans : testing::Test {
    TestService service;

    static std::string RoleOf(const ClanMate& player) {
        const ServiceJson me = player.Me()["ClanPlayer"];
        return me.contains("ClanId") ? me["ClanData"]["Role"].get<std::string>() : "none";
    }
    static int Promote(const ClanMate& by, const std::string& clan, const std::string& player,
                       const char* role) {
        return by
            .Clan("promoteClanPlayer",
                  {{"GameId", "Orbrush"}, {"ClanId", clan}, {"PlayerIdToUpdate", player}, {"Role", role}})
            .Status();
    }
    static int Kick(const ClanMate& by, const std::string& player) {
        const auto answer = by.Clan("kickClanPlayer", {{"PlayerIdToKick", player}});
        EXPECT_EQ(answer.json.contains("RemovedPlayer"), answer.Status() == 0)
            << "all that the game looks at";
        return answer.Status();
    }
    /// So many more members, who do nothing.
    void Fill(const std::string& clan, int count, const char* role = "Member") const {
        service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
                       std::to_string(count) +
                       ") INSERT INTO members SELECT 'orbrush', 'somebody' || i || '" + role + "', '" + clan +
                       "', '" + role + "', i, 30, '{}', 0, 0, 0, '', 0 FROM n");
    }
};

} // namespace

TEST_F(ServiceClans, LetEachDoWhatHisRoleAllows) {
    const ClanMate leader(service, "Lea"), coLeader(service, "Cora"), member(service, "Mia"),
        other(service, "Otto"), waiting(service, "Willi"), stranger(service, "Stan");
    const std::string clan = leader.Create("Rules", "Open");
    for (const ClanMate* each : {&coLeader, &member, &other})
        EXPECT_EQ(each->Join(clan).Status(), 0);
    EXPECT_EQ(leader.Clan("update", {{"ClanId", clan}, {"Type", "Closed"}}).json["Clan"]["Type"], "Closed");
    EXPECT_EQ(waiting.Join(clan).Status(), 0);
    EXPECT_EQ(Promote(leader, clan, coLeader.userId, "CoLeader"), 0);

    const auto update = [&](const ClanMate& by) {
        return by.Clan("update", {{"ClanId", clan}, {"Name", "New rules"}}).Status();
    };
    const auto read = [&](const ClanMate& by) {
        return by.Clan("getClanChats", {{"ClanId", clan}}).Status();
    };
    struct {
        const ClanMate& who;
        int update, read, accept, promote, kickMember, kickLeader;
    } const RULES[] = {
        {stranger, 2, 2, 2, 2, 2, 2}, {waiting, 2, 2, 2, 2, 2, 2}, {member, 2, 0, 2, 2, 2, 2},
        {coLeader, 0, 0, 0, 2, 0, 2}, {leader, 0, 0, 0, 5, 0, 2},
    };
    for (const auto& rule : RULES) {
        EXPECT_EQ(update(rule.who), rule.update) << rule.who.name;
        EXPECT_EQ(read(rule.who), rule.read) << rule.who.name;
        EXPECT_EQ(Promote(rule.who, clan, waiting.userId, "Member"), rule.accept) << rule.who.name;
        EXPECT_EQ(Promote(rule.who, clan, member.userId, "CoLeader"), rule.promote) << rule.who.name;
        EXPECT_EQ(Kick(rule.who, other.userId), rule.kickMember) << rule.who.name << ", and a second time";
        EXPECT_EQ(Kick(rule.who, leader.userId), rule.kickLeader) << rule.who.name;
    }
    EXPECT_EQ(RoleOf(waiting), "Member");
    EXPECT_EQ(RoleOf(other), "none");
    EXPECT_EQ(Promote(leader, clan, member.userId, "Leader"), 2) << "there is one";
    EXPECT_EQ(Promote(leader, clan, stranger.userId, "Member"), 4) << "he doesn't wait";
    EXPECT_EQ(leader.Clan("update", {{"ClanId", clan}, {"IconId", 13}}).Status(), 1);
}

TEST_F(ServiceClans, TakeWhoFitsAndOnlyOnce) {
    const ClanMate lea(service, "Lea", 120), bob(service, "Bob", 60), kim(service, "Kim", 130);
    EXPECT_EQ(ClanMate(service, "Ben", 19)
                  .Clan("create", {{"ClanInfo", {{"Name", "Too early"}, {"Type", "Open"}, {"IconId", 1}}},
                                   {"ClanPlayer", {{"MaxLevel", 19}}}})
                  .Status(),
              2);
    const std::string high = lea.Create("High", "Closed", 100), low = bob.Create("Low", "Open", 20);
    EXPECT_EQ(bob.Join(high).Status(), 5) << "a member elsewhere";
    EXPECT_EQ(bob.Clan("leave").json["ClanPlayer"].contains("ClanId"), false);
    EXPECT_EQ(bob.Clan("leave").Status(), 0) << "twice";
    EXPECT_EQ(bob.Clan("get", {{"ClanId", low}}).Status(), 4) << "it ended with him";
    EXPECT_EQ(bob.Join(high).Status(), 2) << "his level";

    EXPECT_EQ(kim.Join(high).json["ClanPlayer"]["ClanData"]["Role"], "Pending");
    EXPECT_EQ(kim.Me(true).contains("ClanPlayerList"), false) << "he isn't one of them";
    const std::string mine = kim.Create("Kim's own");
    EXPECT_EQ(Promote(lea, high, kim.userId, "Member"), 4) << "he waits no more";
    EXPECT_EQ(lea.Chat().size(), 1u) << "nor does the chat say so";

    Fill(mine, 49);
    EXPECT_EQ(bob.Join(mine).Status(), 5);
    service.Change("DELETE FROM members WHERE PlayerId = 'somebody1Member'");
    EXPECT_EQ(bob.Join(mine).Status(), 0);
    EXPECT_EQ(bob.Clan("get", {{"ClanId", mine}}).json["Clan"]["TotalMembers"], 50);

    Fill(high, 20, "Pending");
    const ClanMate ann(service, "Ann", 200);
    EXPECT_EQ(ann.Join(high).Status(), 0);
    EXPECT_EQ(Promote(lea, high, "somebody1Pending", "Member"), 4) << "the oldest request has given way";
    EXPECT_EQ(Promote(lea, high, ann.userId, "Member"), 0);
}

TEST_F(ServiceClans, SurviveLostRepliesAndAKill) {
    const ClanMate lea(service, "Lea"), bob(service, "Bob");
    const auto lose = [&](const char* path) {
        service.Ask({{"Path", std::string("/ClansAPI/") + path}, {"Kind", "drop"}, {"After", true}});
    };
    lose("create");
    EXPECT_ANY_THROW(lea.Create("Once", "Closed"));
    service.Restart();
    const std::string clan = lea.Create("Once", "Closed");
    EXPECT_EQ(lea.Clan("search", {{"Keyword", "ONCE"}}).json["ClanList"].size(), 1u);

    lose("join");
    bob.Join(clan);
    EXPECT_EQ(bob.Join(clan).Status(), 0);
    lose("promoteClanPlayer");
    Promote(lea, clan, bob.userId, "Member");
    EXPECT_EQ(Promote(lea, clan, bob.userId, "Member"), 0);
    EXPECT_EQ(lea.Chat().size(), 2u) << "made, joined";

    lose("createClanChat");
    const std::string read = bob.Clan("getClanChats", {{"ClanId", clan}}).json["NextFromDateUpdated"];
    bob.Write("Did you hear me?", read);
    EXPECT_EQ(bob.Write("Did you hear me?", read).json["ChatList"].size(), 1u);
    lose("createClanChat");
    lea.AskForHelp();
    const std::string request = lea.AskForHelp().json["Chat"]["MessageId"];
    EXPECT_EQ(bob.Help(request).Status(), 0);
    EXPECT_EQ(lea.AskForHelp().Status(), 6) << "what was answered is a request of its own";
    EXPECT_EQ(lea.Chat().size(), 4u);
}

TEST_F(ServiceClans, LoseWhoIsRemovedOrNeverComesAgain) {
    const ClanMate lea(service, "Lea"), cora(service, "Cora"), mia(service, "Mia");
    const std::string clan = lea.Create("Leavers");
    mia.Join(clan);
    cora.Join(clan);
    Promote(lea, clan, cora.userId, "CoLeader");
    EXPECT_EQ(Kick(lea, mia.userId), 0);
    EXPECT_EQ(RoleOf(mia), "none") << "he was offline, and hears it now";
    EXPECT_EQ(mia.Clan("getClanChats", {{"ClanId", clan}}).Status(), 2);
    EXPECT_EQ(mia.Clan("getAllClanPlayers", {{"ClanId", clan}}).json["ClanPlayerList"].size(), 2u);
    EXPECT_EQ(mia.Join(clan).Status(), 6) << "not today";
    const auto isOffered = [&] { return mia.Clan("suggest").text.find(clan) != std::string::npos; };
    EXPECT_FALSE(isOffered());
    PassTime(service, 24);
    cora.Me();
    EXPECT_TRUE(isOffered());
    EXPECT_EQ(mia.Join(clan).Status(), 0);

    EXPECT_EQ(lea.Call("/AccountAPI/signOut").Status(), 0) << "of an account without a login";
    EXPECT_EQ(RoleOf(cora), "Leader");
    const ServiceJson note = cora.Chat().back();
    EXPECT_EQ(note["Type"], "RoleChange");
    EXPECT_EQ(note["RoleChangeData"]["OldRole"], "CoLeader");
    EXPECT_EQ(note["RoleChangeData"]["RoleChangePlayerData"]["Name"], "Cora");
    EXPECT_FALSE(note["RoleChangeData"].contains("ApproverPlayerId")) << "nobody has done it";
}

TEST_F(ServiceClans, AreOfferedByChanceWhereSomebodyWasOfLate) {
    constexpr int SOME = 20;
    std::vector<ClanMate> leaders;
    std::vector<std::string> clans;
    for (int i = 0; i < SOME; ++i) {
        leaders.emplace_back(service, "Leader");
        clans.push_back(leaders.back().Create("Clan " + std::to_string(i)));
    }
    const ClanMate looking(service, "Lou");
    const auto offers = [&] {
        std::set<std::string> offered;
        const ServiceJson list = looking.Clan("suggest").json["ClanList"];
        for (const ServiceJson& clan : list)
            offered.insert(clan["ClanId"]);
        EXPECT_EQ(offered.size(), 10u);
        return offered;
    };
    std::set<std::string> all;
    for (int i = 0; i < 12; ++i)
        all.merge(offers());
    EXPECT_GT(all.size(), 15u) << "busy ones hold no places";

    const auto areOffered = [&] {
        const std::set<std::string> offered = offers();
        EXPECT_TRUE(offered.contains(clans[3])) << "somebody was there today";
        return std::ranges::count_if(clans, [&](const std::string& clan) { return offered.contains(clan); });
    };
    for (const auto& [hours, count] : {std::pair(48, 10), std::pair(24 * 7, 1)}) {
        PassTime(service, hours);
        leaders[3].Me();
        looking.Clan("search", {{"Keyword", "clan"}});
        EXPECT_EQ(areOffered(), count);
    }
    EXPECT_EQ(looking.Join(clans[3]).Status(), 0);
    EXPECT_FALSE(offers().contains(clans[3])) << "it is his own";
}

TEST_F(ServiceClans, AreFoundByTheirWholeNameAmongManyThatHaveItInThem) {
    const ClanMate lea(service, "Lea");
    const std::string clan = lea.Create("Owls");
    service.Change(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40) "
        "INSERT INTO clans SELECT GameId, 'c' || i, 'Owls ' || i, 'owls ' || i, '', 1, 20, 'Open', "
        "'en', Made, CaughtUp + 1, 0, 0, 0, 0, 0 FROM clans, n WHERE Folded = 'owls'");
    const ServiceJson found = lea.Clan("search", {{"Keyword", "OWLS"}}).json["ClanList"];
    ASSERT_EQ(found.size(), 30u);
    EXPECT_EQ(found[0]["ClanId"], clan);

    service.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40) "
                   "INSERT INTO clans SELECT GameId, 'd' || i, Name, Folded, '', 1, 20, 'Open', 'en', Made, "
                   "CaughtUp - i, 0, 0, 0, 0, 0 FROM clans, n WHERE ClanId = '" +
                   clan + "'");
    const ServiceJson awake = lea.Clan("search", {{"Keyword", "owls"}}).json["ClanList"];
    EXPECT_EQ(awake[1]["ClanId"], "d1") << "not those that have slept longest";
}

TEST_F(ServiceClans, ShowOthersOnlyWhatIsFitToRead) {
    const ClanMate lea(service, "L\u202Eea the <b>great</b> and mighty");
    const std::string clan = lea.Create("Fucked\tup names and more");
    const ServiceJson info = lea.Clan("get", {{"ClanId", clan}}).json["Clan"];
    EXPECT_EQ(info["Name"], "****edup names ");
    EXPECT_EQ(lea.Me()["ClanPlayer"]["PlayerData"]["Name"], "Lea the <b>great</b>");
    EXPECT_EQ(lea.Write("you\u200B fuck " + std::string(400, 'x')).json["Chat"]["TextData"]["Message"],
              "you **** " + std::string(291, 'x'));
    EXPECT_EQ(
        lea.Write("\u061Cone\u2028a\u0301\u0302\u0303\u0304\u0305line").json["Chat"]["TextData"]["Message"],
        "onea\u0301\u0302\u0303line");
    EXPECT_EQ(lea.Write("a\u0301\u0302\u0303\u200B\u0304\u200D\u0305b").json["Chat"]["TextData"]["Message"],
              "a\u0301\u0302\u0303\u200Db")
        << "one pile, whatever is hidden in it";
    for (const char* nothing : {"\n", "  \u3000", "\u3164\u2800", "\u0301", "\uFFFC\U0001D159"})
        EXPECT_EQ(lea.Write(nothing).Status(), 1);
    EXPECT_EQ(lea.Clan("createClanChat", {{"ClanId", clan}, {"Type", "Animoji"}}).Status(), 1);
    EXPECT_EQ(lea.Clan("search", {{"Keyword", "%"}}).json["ClanList"].size(), 0u);
    EXPECT_EQ(lea.Clan("update", {{"ClanId", clan}, {"Name", "١٢٣"}}).Status(), 1)
        << "a number in any script";

    PassTime(service, 1.0 / 60);
    int refused = 0;
    for (int i = 0; i < 12; ++i)
        refused += lea.Write("line " + std::to_string(i)).Status() == 6;
    EXPECT_EQ(refused, 2) << "of more than ten a minute";

    // Only what is sent of a card changes, but for the first face, which is 0 and so is never sent.
    const auto change = [&](const ServiceJson& card) {
        return lea.Clan("updateClanPlayer", {{"ClanId", clan}, {"PlayerData", card}})
            .json["ClanPlayer"]["PlayerData"];
    };
    EXPECT_EQ(change({{"AvtaarId", 4}})["Name"], "Lea the <b>great</b>");
    EXPECT_EQ(change({{"Name", "Lea"}})["AvtaarId"], 4);
    EXPECT_EQ(change({{"Name", "\uFDFD\uFDFD"}})["Name"], "Lea") << "it would cover the others' stars";
    EXPECT_EQ(change({{"Name", "👩\u200D🚀Eva"}})["Name"], "👩\u200D🚀Eva") << "as the game lets him choose";
    EXPECT_FALSE(change(ServiceJson::object()).contains("AvtaarId"));
}

} // namespace orbrush
