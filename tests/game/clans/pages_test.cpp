#include "engine/net/http_client.h"
#include "engine/ui/input_field.h"
#include "game/clans/info/clan_members_ui.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/item_manager.h"
#include "game/spare/clans/switch_clan_pop_up.h"
#include "game/ui/text/zib_text.h"
#include "platform/accounts/accounts.h"
#include "tests/game/clans/clan_fixture.h"

namespace orbrush {
namespace {

/// A player of level 199 with the finder before him.
class ClanPages : public ClanTest {
protected:
    ClanPages() {
        Reach(199);
        app->obscuredStore->SetInt(ItemManager::PP_KEY_GEMS, 250);
    }
    void OpenFinder() {
        ClanUIController::ShowClanOptionsUI();
        StepSeconds(1);
    }
    static void Write(const std::string& field, const std::string& text) {
        FindSeen(field)->Get<InputField>()->SetText(text);
    }
    static std::string Read(const std::string& text) { return FindSeen(text)->Get<ZibText>()->Get(); }
    void CreateClan(bool isClosed = false) {
        OpenFinder();
        Tap("CreateTab");
        if (isClosed)
            Tap("Form/Type/More");
        Write("Form/Name", "Early Birds");
        Write("Form/Description", "Bubbles before breakfast");
        Tap("Create/Found");
        StepSeconds(2);
    }
    /// The page closes and says why.
    void JoinInVain(const char* clan, const char* why) {
        Tap(clan);
        Tap("ClanInfo/Join");
        StepSeconds(1);
        EXPECT_TRUE(IsSeen(why));
        EXPECT_FALSE(IsSeen("ClanInfo"));
    }
};

TEST_F(ClanPages, TellWhatIsWrongWithAForm) {
    const std::string limits = "Must be 3-15 characters", fine = "We pop";
    const struct {
        std::string name, description;
        int level;
        ClanFormErrors errors;
    } cases[] = {
        {"Ada", "1234", 150, {}},
        {"Fifteen letters", fine, 20, {}},
        {"Žluťoučký kůň!!", fine, 20, {}}, // letters count, not bytes
        {"", fine, 20, {"Name cannot be empty", "", ""}},
        {"    ", fine, 20, {"Name cannot be empty", "", ""}},
        {"Ad", fine, 20, {limits, "", ""}},
        {"Sixteen letters!", fine, 20, {limits, "", ""}},
        {"12345", fine, 20, {"No numeric names", "", ""}},
        {"١٢٣٤٥", fine, 20, {"No numeric names", "", ""}},
        {"Clan 12345", fine, 20, {}},
        {"\u3164\u3164\u3164", fine, 20, {"Name cannot be empty", "", ""}}, // blanks to who reads
        {"\uFDFD\uFDFD\uFDFD", fine, 20, {limits, "", ""}},                 // a whole sentence each
        {"Ada", " ", 20, {"", "Description cannot be empty", ""}},
        {"Ada", "123", 20, {"", "Must exceed 3 characters", ""}},
        {"Ada", "oh fuck", 20, {"", "Prohibited Word \"fuck\"", ""}},
        {"Ada", fine, 200, {"", "", "Your level must exceed Required Level"}},
        {"NUTTE",
         "",
         200,
         {"Prohibited Word \"NUTTE\"", "Description cannot be empty",
          "Your level must exceed Required Level"}},
    };
    for (const auto& [name, description, level, errors] : cases) {
        ClanFormErrors found;
        EXPECT_EQ(ClanManager::Instance()->IsValidClanCreation(
                      {.Name = name, .Description = description, .MinLevel = level}, found),
                  errors.IsEmpty());
        EXPECT_EQ(found.name, errors.name) << name;
        EXPECT_EQ(found.description, errors.description) << description;
        EXPECT_EQ(found.level, errors.level) << level;
    }
}

TEST(ClanMembers, AreLedByTheirLeaders) {
    using enum CLAN_PLAYER_ROLE;
    using Options = ClanMembersUI::Options;
    const struct {
        CLAN_PLAYER_ROLE mine, his;
        bool isMe, hasCoLeader;
        Options options;
    } cases[] = {
        {Leader, Member, false, false, {.promote = true, .kick = true}},
        {Leader, Member, false, true, {.kick = true}},
        {Leader, CoLeader, false, true, {.demote = true, .kick = true}},
        {Leader, Leader, true, false, {}},
        {CoLeader, Member, false, true, {.kick = true}},
        {CoLeader, Leader, false, true, {}},
        {CoLeader, CoLeader, true, true, {}},
        {Member, Member, false, false, {}},
        {Pending, Member, false, false, {}},
    };
    for (const auto& [mine, his, isMe, hasCoLeader, options] : cases)
        EXPECT_EQ(ClanMembersUI::OptionsFor(mine, his, isMe, hasCoLeader), options)
            << int(mine) << " " << int(his);
}

TEST_F(ClanPages, SuggestClansOfThePlayersLevelAlsoToWhoHasNoLogin) {
    int highest = 0;
    ClanManager::Instance()->SendRequestToFetchClans([&](const std::vector<ClanInfo>& clans) {
        for (const ClanInfo& clan : clans)
            highest = std::max(highest, clan.MinLevel);
    });
    StepSeconds(1);
    EXPECT_EQ(highest, 150);
}

TEST_F(ClanPages, AskAgainForListsThatWereLost) {
    Trouble("suggest", "drop");
    OpenFinder();
    Tap("Picker/Clans/TryAgain/Retry");
    StepSeconds(1);
    Trouble("getAllClanPlayers", "drop");
    Tap("Clans/List/Rows/Clan");
    StepSeconds(1);
    EXPECT_EQ(Read("Count/Value"), "-");
    Tap("Members/TryAgain/Retry");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("Member1"));
}

TEST_F(ClanPages, SayThatAClanHasFilledUpMeanwhile) {
    mate.Create("Night Owls");
    OpenFinder();
    ClanMate(service, "Bob").Create("Early Birds");
    EXPECT_FALSE(IsSeen("\"Early Birds\""));
    Trouble("join", "refuse");
    JoinInVain("\"Night Owls\"", "\"This clan is full\"");
    EXPECT_TRUE(IsSeen("\"Early Birds\"")) << "the list is new";
}

TEST_F(ClanPages, AskWhoWasRemovedTodayToTryAgainLater) {
    const std::string clan = mate.Create("Strict Rules"), me = Zibas::FireAuthId();
    OpenFinder();
    CallAs(service, me, "/ClansAPI/join",
           {{"ClanId", clan}, {"MaxLevel", 199}, {"PlayerData", {{"Name", "Me"}}}});
    EXPECT_EQ(mate.Clan("kickClanPlayer", {{"PlayerIdToKick", me}}).Status(), 0);
    JoinInVain("\"Strict Rules\"", "\"Please try again after some time\"");
    EXPECT_FALSE(IsSeen("\"Strict Rules\"")) << "the list is new";
}

TEST_F(ClanPages, LeadIntoTheClanThatWasJoinedOnAnotherDevice) {
    OpenFinder();
    CallAs(service, Zibas::FireAuthId(), "/ClansAPI/join",
           {{"ClanId", mate.Create("Night Owls")}, {"MaxLevel", 199}, {"PlayerData", {{"Name", "Me"}}}});
    Tap("Clans/List/Rows/Clan");
    Tap("ClanInfo/Join");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("ClanChat"));
    EXPECT_FALSE(IsSeen("ClanInfo"));
    EXPECT_EQ(Clans().MyClanName(), "Night Owls");
}

TEST_F(ClanPages, AddUpOnlyLevelsThatThereAre) {
    const std::string clan = mate.Create("Night Owls");
    ClanMate(service, "Bob").Join(clan);
    service.Change("UPDATE members SET MaxLevel = 2147483647");
    ClanUIController::ShowClanInfoUI({.Name = "Night Owls", .ClanId = clan});
    StepSeconds(1);
    EXPECT_EQ(Read("Facts/Score/Value"), "100,000");
}

TEST_F(ClanPages, GiveWayToTheClanThatIsKnownLate) {
    Join(mate.Create("Night Owls"));
    Clans().ResetPreviousData(); // as at a start
    Trouble("suggest", "drop");
    OpenFinder();
    EXPECT_TRUE(IsSeen("ClanFinder"));
    Tap("Picker/Clans/TryAgain/Retry");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("ClanChat"));
    EXPECT_FALSE(IsSeen("ClanFinder"));
}

TEST_F(ClanPages, SayThatThereIsNoNetworkAsLongAsThereIsNone) {
    app->http->SetOnline(false);
    Tap("Tabs/Event");
    StepSeconds(1);
    Tap("ClanCard");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("ClanNoInternet"));
    EXPECT_TRUE(BuyDialog::Instance()->ShowEnableInternet());
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"No Wifi\""));
    app->http->SetOnline(true);
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("ClanNoInternet"));
    EXPECT_FALSE(IsSeen("\"No Wifi\""));
    EXPECT_TRUE(IsSeen("ClanFinder")) << "what the player had asked for";
}

TEST_F(ClanPages, OpenForWhoGetsHisAccountLate) {
    Accounts& accounts = app->Service<Accounts>();
    accounts.SignOut();
    app->http->SetOnline(false);
    accounts.SignInAnonymously([](Accounts::Problem) {});
    StepSeconds(1);
    app->http->SetOnline(true);
    StepSeconds(1);
    EXPECT_TRUE(Zibas::IsUserAuthorized()) << "asked for as soon as there is a network";

    accounts.SignOut();
    service.Ask({{"Path", "/AccountAPI/anonymous"}, {"Kind", "drop"}, {"Times", 2}});
    accounts.SignInAnonymously([](Accounts::Problem) {});
    Tap("Tabs/Event");
    Tap("ClanCard");
    StepSeconds(1);
    Tap("ClanNoInternet/card/Retry");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("ClanFinder"));
}

TEST_F(ClanPages, OfferToTryAgainWhenTheFirstAccountTakesLong) {
    Accounts& accounts = app->Service<Accounts>();
    accounts.SignOut();
    app->Service<SlowMachine>().seconds = 10;
    accounts.SignInAnonymously([](Accounts::Problem) {});
    Tap("Tabs/Event");
    Tap("ClanCard");
    StepSeconds(5);
    app->Service<SlowMachine>().seconds = 0;
    Tap("ClanNoInternet/card/Retry");
    StepSeconds(6);
    EXPECT_TRUE(IsSeen("ClanFinder"));
}

TEST_F(ClanPages, PayOnceForAClanWhoseReplyWasLost) {
    Trouble("create", "drop", true);
    CreateClan();
    EXPECT_EQ(ItemManager::Gems(), 150);
    EXPECT_EQ(Clans().MyClanName(), "Early Birds");
    EXPECT_TRUE(IsSeen("ClanChat"));
    EXPECT_FALSE(IsSeen("ClanFinder"));
}

TEST_F(ClanPages, GiveThePriceBackWithoutAClan) {
    for (const char* kind : {"refuse", "drop"}) {
        Trouble("create", kind);
        CreateClan();
        EXPECT_EQ(ItemManager::Gems(), 250) << kind;
        EXPECT_FALSE(Clans().AmIPartOfClan());
    }
    Tap("Create/Found");
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), 150);
    EXPECT_EQ(Read("ClanInfo/Title/Label"), "Early Birds");
}

TEST_F(ClanPages, KnowAfterAKillWhetherAClanWasPaidFor) {
    for (const bool isFounded : {false, true}) {
        Trouble("create", "drop", isFounded);
        Trouble("getMyClanData", "drop");
        CreateClan();
        EXPECT_EQ(ItemManager::Gems(), 150);
        KillGame();
        EXPECT_EQ(ItemManager::Gems(), isFounded ? 150 : 250);
        EXPECT_EQ(Clans().AmIPartOfClan(), isFounded);
    }
}

TEST_F(ClanPages, TakeBackWhatTheServiceRefuses) {
    CreateClan();
    Trouble("update", "drop");
    Tap("ClanInfo/Edit");
    Write("EditClan/Form/Name", "Night Owls");
    Write("EditClan/Form/Description", "Never before noon");
    Tap("EditClan/Form/Type/More");
    Tap("EditClan/Form/Level/More");
    Tap("EditClan/Save");
    StepSeconds(1);
    EXPECT_EQ(Read("ClanInfo/Title/Label"), "Early Birds");
    EXPECT_EQ(Read("ClanInfo/Description/Text"), "Bubbles before breakfast");
    EXPECT_EQ(Read("ClanInfo/Type/Value"), "Open");
    EXPECT_EQ(Read("ClanInfo/Level/Value"), "20");
}

TEST_F(ClanPages, ShowWhoWaitsBelowWhatWasSaid) {
    CreateClan(true);
    EXPECT_EQ(Read("ClanInfo/Type/Value"), "Closed");
    Tap("ClanInfo/CloseButton");
    ClanMate bob(service, "Bob", 190);
    const auto ask = [&](ClanMate& player) {
        player.Join(Clans().MyClanId());
        Look();
    };
    ask(mate);
    EXPECT_TRUE(IsSeen("JoinRequest")) << "one alone speaks for himself";
    ask(bob);
    EXPECT_EQ(Read("Queue/Plate/Words"), "2 players want to join");
    EXPECT_FALSE(IsSeen("JoinRequest"));
    Tap("Queue/Plate");
    EXPECT_TRUE(IsSeen("JoinRequest"));

    Tap("Header/Title");
    StepSeconds(1);
    EXPECT_EQ(Read("Count/Value"), "1/50");
    Tap("ClanInfo/CloseButton");
    Tap("JoinRequest/Card/Accept");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("Queue"));
    Tap("Header/Title");
    StepSeconds(1);
    EXPECT_EQ(Read("Count/Value"), "2/50");
    EXPECT_TRUE(IsSeen("Member2"));
}

TEST_F(ClanPages, LeadFromOneClanIntoAnother) {
    const std::string other = mate.Create("Night Owls");
    CreateClan();
    SwitchClanPopUp::ShowSwitchClanPopUp({.Name = "Night Owls", .ClanId = other});
    StepSeconds(1);
    EXPECT_EQ(Read("SwitchClan/Mine/Name"), "Early Birds");
    Trouble("join", "drop");
    Tap("SwitchClan/Go");
    StepSeconds(2);
    EXPECT_FALSE(Clans().AmIPartOfClan());
    Tap("SwitchClan/Go");
    StepSeconds(2);
    EXPECT_TRUE(Clans().IsThisMyClan(other));
    EXPECT_FALSE(IsSeen("SwitchClan"));
}

} // namespace
} // namespace orbrush
