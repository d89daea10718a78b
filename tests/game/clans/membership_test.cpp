#include "engine/net/http_client.h"
#include "game/clans/clan_calls.h"
#include "game/clans/clan_reports.h"
#include "game/core/net/reachability.h"
#include "game/core/store/json_convert.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/clans/clan_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

class ClanRecords : public GameTest {};

TEST_F(ClanRecords, AreWrittenAsTheServiceReadsThem) {
    const ClanInfo clan{.Name = "Foxfire", .Description = "By the fire", .Type = CLAN_TYPE::Closed};
    EXPECT_EQ(ZibJsonConvert::Serialize(clan), R"({"Name":"Foxfire","Description":"By the fire","IconId":0,)"
                                               R"("MinLevel":0,"Type":"Closed"})");
    ClanChat help;
    help.Type = CHAT_TYPE::GiftRequest;
    help.GiftRequestData = {.MaxCount = 3};
    EXPECT_EQ(ZibJsonConvert::SerializeObjectIgnoreNull(help),
              R"({"Type":"GiftRequest","GiftRequestData":{"RequestItem":"Moves_5","MaxCount":3}})");
    const auto unknown = FromReplyJson<QueryChatResponse>(
        R"({"ChatList":[{"Type":"Balloon","MessageId":"1"},{"Type":"Text","TextData":{"Message":"Hi"}}]})",
        true);
    ASSERT_TRUE(unknown) << "a newer game's messages don't hide the others";
    EXPECT_FALSE(unknown->ChatList[0].IsWhole());
    EXPECT_TRUE(unknown->ChatList[1].IsWhole());
}

TEST_F(ClanRecords, TellHowMuchGoesOn) {
    const struct {
        int members, helps;
        CLAN_ACTIVITY activity;
    } cases[] = {{7, 0, CLAN_ACTIVITY::Low},     {7, 49, CLAN_ACTIVITY::Low},
                 {7, 70, CLAN_ACTIVITY::Medium}, {7, 98, CLAN_ACTIVITY::Medium},
                 {7, 100, CLAN_ACTIVITY::High},  {0, 100, CLAN_ACTIVITY::Low}};
    for (const auto& [members, helps, activity] : cases)
        EXPECT_EQ((ClanInfo{.TotalHelps = helps, .TotalMembers = members}.GetActivity()), activity) << helps;
}

class Membership : public ClanTest {};

TEST_F(Membership, BeginsWhenAClosedClanLetsOneIn) {
    const std::string clan = mate.Create("Foxfire", "Closed");
    Join(clan);
    EXPECT_FALSE(Clans().AmIPartOfClan());
    EXPECT_TRUE(Clans().IsRequested(clan));
    mate.Call("/ClansAPI/promoteClanPlayer",
              {{"ClanId", clan}, {"PlayerIdToUpdate", Zibas::FireAuthId()}, {"Role", "Member"}});
    Tap("Tabs/Event");
    StepSeconds(1);
    Tap("ClanCard");
    StepSeconds(2);
    EXPECT_TRUE(Clans().IsThisMyClan(clan));
    EXPECT_TRUE(IsSeen("ClanChat"));
    EXPECT_EQ(Clans().MyClanName(), "Foxfire");
}

TEST_F(Membership, BeginsWhileThePlayerLooksAtTheClanThatLetsHimIn) {
    const std::string clan = mate.Create("Foxfire", "Closed");
    Join(clan);
    ClanUIController::ShowClanInfoUI({.ClanId = clan});
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Request sent\""));
    mate.Call("/ClansAPI/promoteClanPlayer",
              {{"ClanId", clan}, {"PlayerIdToUpdate", Zibas::FireAuthId()}, {"Role", "Member"}});
    StepSeconds(ChatManager::CHAT_REFRESH_DELAY + 2);
    EXPECT_TRUE(Clans().IsThisMyClan(clan));
    EXPECT_FALSE(IsSeen("\"Request sent\""));
}

TEST_F(Membership, OutlivesLostAnswers) {
    Trouble("get", "drop");
    Join(mate.Create("Foxfire"));
    EXPECT_TRUE(WaitFor([] { return Clans().MyClanName() == "Foxfire"; }, 10)) << "it is asked for again";
    Trouble("getMyClanData", "status");
    OpenMap();
    EXPECT_TRUE(Clans().AmIPartOfClan());
    Trouble("getMyClanData", "empty");
    OpenMap();
    EXPECT_TRUE(Clans().AmIPartOfClan());
    mate.Call("/ClansAPI/kickClanPlayer", {{"PlayerIdToKick", Zibas::FireAuthId()}});
    OpenMap();
    EXPECT_FALSE(Clans().AmIPartOfClan()) << "who was told nothing goes on asking";
}

TEST_F(Membership, IsLookedUpAgainWhenTheFirstAnswerWasLost) {
    Join(mate.Create("Foxfire"));
    for (int i = 0; i < 2; ++i) // it is asked for when the account is there, and on the map
        Trouble("getMyClanData", "drop");
    Trouble("get", "drop"); // what it is called
    KillGame();
    EXPECT_FALSE(Clans().AmIPartOfClan());
    Tap("Tabs/Event");
    StepSeconds(1);
    Tap("ClanCard");
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("ClanChat"));
    const Ref<ZibText> name = app->world.Find<ChatUI>()->ClanName;
    EXPECT_TRUE(WaitFor([&] { return name->Get() == "Foxfire"; }, 15));
}

TEST_F(Membership, IsKnownAsSoonAsTheNetworkIsBack) {
    Join(mate.Create("Foxfire"));
    for (int i = 0; i < 2; ++i)
        Trouble("getMyClanData", "drop");
    KillGame();
    ASSERT_FALSE(Clans().AmIPartOfClan());
    ZibReachability::InternetAvailable();
    EXPECT_TRUE(WaitFor([&] { return Clans().MyClanName() == "Foxfire"; }, 2));
}

TEST_F(Membership, EndsWithTheFirstAnswerAfterARemoval) {
    Join(mate.Create("Foxfire"));
    ASSERT_TRUE(Clans().AmIPartOfClan());
    app->http->SetOnline(false);
    mate.Call("/ClansAPI/kickClanPlayer", {{"PlayerIdToKick", Zibas::FireAuthId()}});
    OpenMap();
    app->http->SetOnline(true);
    OpenMap();
    EXPECT_TRUE(IsSeen("\"You are no longer in your clan\""));
    EXPECT_FALSE(Clans().AmIPartOfClan());
    EXPECT_EQ(Clans().MyClanName(), "");
}

TEST_F(Membership, LetsLeadersAnswerWhoWantsToComeIn) {
    Clans().SendRequestToCreateClans(
        {.Name = "Lionhearts", .Description = "Roar", .IconId = 5, .MinLevel = 20, .Type = CLAN_TYPE::Closed},
        [](bool isDone) { EXPECT_TRUE(isDone); });
    StepSeconds(2);
    ClanMate bob(service, "Bob");
    mate.Join(Clans().MyClanId());
    bob.Join(Clans().MyClanId());
    Tap("ClanInfo/CloseButton");
    Look();
    Tap("Queue/Plate");
    Tap("JoinRequest/Card/Accept");
    Tap("JoinRequest/Card/Decline");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("JoinRequest"));
    const auto clanOf = [](const ClanMate& player) {
        return player.Me().at("ClanPlayer").value("ClanId", "none");
    };
    EXPECT_EQ(clanOf(bob), Clans().MyClanId()) << "the lowest row was touched first";
    EXPECT_EQ(clanOf(mate), "none");
}

TEST_F(GameTest, TheMakersHearOfClansLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendFtueClanEvent("Step2"); }, R"(Clan Name="Step2")"},
        {[] { SendClanCreateEvent("Open"); }, R"(Clan Name="Create" ClanType="Open")"},
        {[] { SendClanJoinEvent("Closed"); }, R"(Clan Name="Join" ClanType="Closed")"},
        {[] { SendClanLeaveEvent(); }, R"(Clan Name="Leave")"},
        {[] { SendGiftRequestInChatEvent(); }, R"(Clan Name="Request")"},
        {[] { SendGiveHelpInChatEvent(); }, R"(Clan Name="Help")"},
        {[] { SendClaimInChatEvent(); }, R"(Clan Name="Claim")"},
        {[] { SendChatEvent(); }, R"(Clan Name="Send")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
