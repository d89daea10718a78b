#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/backend/zibas.h"
#include "game/cloud_save/cloud_scores.h"
#include "game/cloud_save/old_scores.h"
#include "game/cloud_save/user_data_manager.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/players/profile_handler.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/map_messages.h"
#include "game/season_pass/owed_rewards.h"
#include "game/season_pass/pass_manager.h"
#include "platform/network/stand_in_world.h"
#include "tests/support/service_flow_fixture.h"

#include <limits>
#include <utility>

namespace orbrush {
namespace {

using Prefs = LevelPlayerPrefs;

/// This device is a game; the player's others are only what they send.
class CloudSaveTest : public ServiceFlowTest {
protected:
    CloudSaveTest() {
        EXPECT_TRUE(WaitFor([] { return Zibas::IsInitialized(); }, 20));
    }
    const ServiceLine::Caller& Caller() { return app->Service<ServiceLine>().caller; }
    /// Another device on which the account of this one is signed in.
    ServicePlayer Elsewhere() {
        ServicePlayer device(service, Caller().session);
        device.userId = Caller().userId;
        return device;
    }
    /// Another device, on which the player has signed in by this address.
    ServicePlayer DeviceOf(const std::string& email) {
        ServicePlayer device(service);
        const std::string secret = device.Prove(email);
        device.Call("/AccountAPI/link",
                    {{"Credential", {{"Provider", "password"}, {"Email", email}, {"Password", secret}}}});
        service.time = "2026-05-04T10:01:00"; // until the address gets another code
        return device;
    }
    void SignIn(const std::string& email) {
        const std::string secret = Elsewhere().Prove(email);
        ASSERT_NE(secret, "");
        ZibFireAuthManager::Instance()->SignInWithEmail(email, secret);
        StepSeconds(0.5);
        if (IsSeen("\"Accept\""))
            Tap("\"Accept\"");
        StepSeconds(1);
        ASSERT_TRUE(Zibas::IsAuthConnected());
    }
    static ServiceJson Row(int level, int64_t score, int pin = -1) {
        return {{"LevelId", level}, {"GoldPinRushLevel", pin}, {"ScoreValue", score}};
    }
    /// By the level.
    static std::map<int, int> Scores(const ServicePlayer& device) {
        std::map<int, int> scores;
        const ServicePlayer::Answer answer = device.Call("/ScoreAPI/get");
        for (const ServiceJson& row : answer.json["Scores"])
            scores[row["LevelId"]] = row["ScoreValue"];
        return scores;
    }
    void Win(int level, int score) {
        Prefs::SetUnlock(level + 1);
        Prefs::SetScore(level, score);
        Zibas::SaveScoreNow();
        StepSeconds(0.5);
    }
    int CountCalls(const std::string& path) {
        const std::string calls = ReadFile(service.Data() + "/service.log").value_or("");
        int count = 0;
        for (size_t at = 0; (at = calls.find(path, at)) != calls.npos; ++at)
            ++count;
        return count;
    }
};

TEST_F(CloudSaveTest, BringsTogetherWhatWasReachedOnEachDevice) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    const DateTime seasonEnd = PassSeason{2026, 5}.End();
    other.Call("/ScoreAPI/save", {{"Scores", {Row(1, 5000, 2), Row(2, 70000, 0), Row(70, 40000)}},
                                  {"UserData",
                                   {{"MaxLevel", 71},
                                    {"LastActivity", "2026-05-04T00:00:00Z"},
                                    {"GameStoreData", {{"Gems", 9000}, {"Boosts", {{"OfANewerGame", 3}}}}},
                                    {"VeteranGiftRecord", {{"isBronzeRewardTaken", true}}},
                                    {"m_GoldenPassData",
                                     {{"IsPassPurchased", true},
                                      {"CurrentTier", 4},
                                      {"CurrentSeasonMonth", 5},
                                      {"CurrentSeasonEndDate", FormatText(seasonEnd)}}},
                                    {"ProfileServerData", {{"fD", {{"uI", {3, 5}}, {"sI", 5}}}}}}}});
    Win(1, 60000);
    Win(3, 30000);
    const std::string coins = app->obscuredStore->GetText("Gems");
    SignIn("kim@example.org");

    EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 71);
    EXPECT_EQ(Prefs::GetScore(1), 60000);
    EXPECT_EQ(Prefs::GetScore(2), 70000);
    EXPECT_EQ(Prefs::GetGoldPinStatus(1), 2);
    EXPECT_EQ(Prefs::GetGoldPinStatus(70), -1);
    EXPECT_TRUE(PassManager::Instance()->IsPassPurchased());
    EXPECT_EQ(PassManager::Instance()->Progress().CurrentTier, 4);
    EXPECT_TRUE(ProfileHandler::Instance()->IsFrameUnlocked(3));
    EXPECT_TRUE(VeteranGiftRecord::OfThisDevice().isBronzeRewardTaken);
    EXPECT_EQ(app->obscuredStore->GetText("Gems"), coins) << "coins stay on their device";
    EXPECT_EQ(Scores(other), (std::map<int, int>{{1, 60000}, {2, 70000}, {3, 30000}, {70, 40000}}));

    // A pin alone is news, too.
    Prefs::SetGoldPinStatus(70, 1);
    Zibas::SaveScoreNow();
    StepSeconds(0.5);
    EXPECT_EQ(other.Call("/ScoreAPI/get").json["Scores"][3]["GoldPinRushLevel"], 1);
    RestartGame();
    StepSeconds(2);
    EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 71);
    EXPECT_EQ(Prefs::GetScore(2), 70000);
}

TEST_F(CloudSaveTest, BringsTheLevelsThoughAnotherVersionHasWrittenWhatThisCannotRead) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    other.Call("/ScoreAPI/save", {{"Scores", {Row(1, 5000), Row(12, 70000)}},
                                  {"UserData",
                                   {{"MaxLevel", 13},
                                    {"LocalAnalyticsData", {{"LastSessionTime", "a new form"}}},
                                    {"ProfileServerData", {{"fD", {{"uI", {3, "new"}}, {"sI", 3}}}}}}}});
    SignIn("kim@example.org");
    EXPECT_EQ(Prefs::GetScore(12), 70000);
    EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 13);
}

TEST_F(CloudSaveTest, LosesNothingWhateverBecomesOfACall) {
    SignIn("kim@example.org");
    const ServicePlayer other = Elsewhere();
    int level = 0;
    const auto winNext = [&] {
        ++level;
        Win(level, 1000 + level);
    };
    const std::pair<const char*, bool> TROUBLES[] = {
        {"drop", false}, {"drop", true}, {"status", false}, {"broken", true}, {"endless", false}};
    for (const auto& [kind, isAfter] : TROUBLES) {
        service.Ask({{"Path", "/ScoreAPI/save"}, {"Kind", kind}, {"Code", 500}, {"After", isAfter}});
        double& patience = app->Service<ServiceLine>().timeoutSeconds;
        const double usual = std::exchange(patience, 2); // or it would wait a minute for what never ends
        winNext();
        patience = usual;
        winNext();
        EXPECT_EQ(int(Scores(other).size()), level) << kind << isAfter;
    }
    // Nor does a load that breaks off stand in anybody's way.
    for (const char* kind : {"drop", "broken"}) {
        service.Ask({{"Path", "/ScoreAPI/get"}, {"Kind", kind}});
        RestartGame();
        StepSeconds(2);
        winNext();
        EXPECT_EQ(int(Scores(other).size()), level) << kind;
    }
}

TEST_F(CloudSaveTest, GivesTheRestAgainToAServiceThatWentBackToAnOlderCopy) {
    SignIn("kim@example.org");
    for (int level = 1; level <= 3; ++level)
        Win(level, 1000);
    service.Change("DELETE FROM scores WHERE LevelId > 1");
    Zibas::Instance()->RefreshData(true);
    StepSeconds(1);
    EXPECT_EQ(Scores(Elsewhere()).size(), 3u);
}

TEST_F(CloudSaveTest, PaysTheRewardsOfThePassOnOneDevice) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    SignIn("kim@example.org");
    Prefs::SetUnlock(62);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    PassManager& pass = *PassManager::Instance();
    const auto owned = [] {
        const Ref<BoostManager> boosts = BoostManager::Instance();
        return ItemManager::Gems() + boosts->GetBoostCount(BoostType::ThunderBubble) +
               boosts->GetBoostCount(BoostType::Fireball);
    };
    const auto collect = [&](int tier) {
        const int before = owned();
        pass.Collect(tier, false);
        StepSeconds(5);
        EXPECT_EQ(pass.Progress().CurrentTier, tier + 1);
        for (int pin = 0; pin < pass.Progress().CurrentTierGoldPinTarget; ++pin)
            pass.AddGoldPin(62, true);
        return owned() > before;
    };
    pass.StartEvent();
    other.Call("/AccountAPI/claim", {{"Names", {"pass 2026-05 free 0"}}});
    EXPECT_FALSE(collect(0)) << "the other one has had it";
    EXPECT_TRUE(collect(1));
    EXPECT_EQ(other.Call("/AccountAPI/claim", {{"Names", {"pass 2026-05 free 1"}}}).json["Mine"],
              ServiceJson::array());
    service.Ask({{"Path", "/AccountAPI/claim"}, {"Kind", "status"}, {"Code", 500}});
    EXPECT_TRUE(collect(2)) << "who can't ask keeps nobody from what is his";
    Zibas::Instance()->RefreshData(true);
    StepSeconds(1);
    EXPECT_EQ(other.Call("/AccountAPI/claim", {{"Names", {"pass 2026-05 free 2"}}}).json["Mine"],
              ServiceJson::array())
        << "but the other one hears of it later";

    // Both pay while neither has a network. Each has its own purse, so no purse ever holds it twice.
    app->http->SetOnline(false);
    StepSeconds(1);
    EXPECT_TRUE(collect(3));
    other.Call("/AccountAPI/claim", {{"Names", {"pass 2026-05 free 3"}}});
    other.Call("/ScoreAPI/save", {{"UserData",
                                   {{"LastActivity", "2026-05-04T00:00:00Z"},
                                    {"GameStoreData", {{"Gems", 9000}}},
                                    {"m_GoldenPassData",
                                     {{"CurrentTier", 4},
                                      {"CurrentSeasonMonth", 5},
                                      {"CurrentSeasonEndDate", FormatText(PassSeason{2026, 5}.End())}}}}}});
    const int before = owned();
    app->http->SetOnline(true);
    StepSeconds(1);
    Zibas::Instance()->RefreshData(true);
    StepSeconds(5);
    EXPECT_EQ(owned(), before);
    EXPECT_EQ(pass.Progress().CurrentTier, 4);
}

TEST_F(CloudSaveTest, PaysWhatASeasonLeavesOnOneDevice) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    SignIn("kim@example.org");
    Prefs::SetUnlock(62);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    PassManager& pass = *PassManager::Instance();
    struct {
        const char *season, *takenElsewhere;
        bool isReachable;
        int thunders;
    } const CASES[] = {
        {"2026-05", "free 1", true, 3}, {"2026-06", "paid 1", true, 1}, {"2026-07", "free 1", false, 1 + 3}};
    for (const auto& each : CASES) {
        SCOPED_TRACE(each.season);
        pass.StartEvent();
        pass.OnPassPurchaseSuccess();
        pass.Collect(0, false);
        StepSeconds(5);
        for (int pin = 0; pin < pass.Progress().CurrentTierGoldPinTarget; ++pin)
            pass.AddGoldPin(62, true);
        ASSERT_TRUE(pass.CanCollect(1, false) && pass.CanCollect(1, true));
        other.Call("/AccountAPI/claim",
                   {{"Names", {std::string("pass ") + each.season + " " + each.takenElsewhere}}});
        if (!each.isReachable)
            service.Ask({{"Path", "/AccountAPI/claim"}, {"Kind", "status"}, {"Code", 500}});
        for (const GiftReward& gift : PendingGifts::All())
            PendingGifts::Take(gift);

        app->PassTime(TimeSpan::FromDays(30));
        ZibLoading::GoTo(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1);
        int thunders = 0;
        for (const GiftReward& gift : PendingGifts::All())
            thunders += gift.quantity;
        EXPECT_EQ(thunders, each.thunders);
    }
}

TEST_F(CloudSaveTest, ShowsWhatASeasonHasLeftAlsoToWhoWasGreetedBefore) {
    SignIn("kim@example.org");
    Prefs::SetUnlock(62);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    StepSeconds(10);
    OwedReward::Keep({{.Season = 202604, .Tier = 1}});
    OwedReward::PayAll();
    StepSeconds(1);
    EXPECT_FALSE(PendingGifts::All().empty());
    StepSeconds(8);
    EXPECT_TRUE(PendingGifts::All().empty()) << "they have flown in";
}

TEST_F(CloudSaveTest, SeesWhatAnotherDeviceReachesWhileTheGameIsOpen) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    SignIn("kim@example.org");
    const auto comeBack = [&] {
        app->SetInBackground(true);
        app->PassTime(TimeSpan::FromMinutes(6));
        app->SetInBackground(false);
        StepSeconds(2);
    };
    Win(1, 1000);
    comeBack();
    const int loads = CountCalls("/ScoreAPI/get");
    comeBack();
    EXPECT_EQ(CountCalls("/ScoreAPI/get"), loads) << "there is nothing new";
    const auto openPass = [&] {
        Zibas::LoadRecords(true);
        StepSeconds(2);
    };
    int level = 30;
    for (const std::function<void()>& look :
         {std::function<void()>(comeBack), std::function<void()>(openPass)}) {
        other.Call("/ScoreAPI/save",
                   {{"Scores", {Row(level, 5000)}}, {"UserData", {{"MaxLevel", level + 1}}}});
        ++level;
        service.Ask({{"Path", "/ScoreAPI/get"}, {"Kind", "drop"}, {"After", true}});
        look();
        EXPECT_LT(UnlockManager::MaxLevelUnlocked(), level);
        comeBack();
        EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), level) << "what couldn't be had is asked for again";
    }
}

TEST_F(CloudSaveTest, KnowsThePlayerByTheNameThatHeChoseLast) {
    const auto name = [] { return ZibSetting::Instance()->userSetting.GetAvtaarName(); };
    const auto rename = [&](const std::string& to) {
        ZibSetting::Instance()->userSetting.SetAvtaarName(to);
        StepSeconds(1);
    };
    const ServicePlayer other = DeviceOf("kim@example.org");
    const auto renameElsewhere = [&](const std::string& to) {
        other.Call("/ScoreAPI/save", {{"UserData", {{"Name", to}}}});
    };
    const auto load = [&] {
        Zibas::Instance()->RefreshData(true);
        StepSeconds(1);
    };
    const auto seenByOthers = [&]() -> std::string {
        return other
            .Call("/StarTourneyAPI/saveScore", {{"PlayerData", {{"Name", "An old name"}}}, {"Skill", 30}})
            .json["Score"]["PlayerData"]["Name"];
    };
    renameElsewhere("Kim");
    SignIn("kim@example.org");
    EXPECT_EQ(name(), "Kim");
    rename("Kimberly");
    EXPECT_EQ(seenByOthers(), "Kimberly");
    renameElsewhere("Kimmy");
    load();
    EXPECT_EQ(name(), "Kimmy");

    app->http->SetOnline(false);
    rename("Kim the Great");
    app->http->SetOnline(true);
    load();
    EXPECT_EQ(name(), "Kim the Great");
    EXPECT_EQ(seenByOthers(), "Kim the Great");

    app->plainStore->DeleteKey(ZibSetting::PP_KEY); // damaged
    ZibSetting::Instance()->userSetting.AvtaarName.clear();
    load();
    EXPECT_EQ(name(), "Kim the Great");
}

TEST_F(CloudSaveTest, LetsNoMadeUpNameWinOverOneThatWasChosen) {
    std::string& name = ZibSetting::Instance()->userSetting.AvtaarName;
    const ServicePlayer other = DeviceOf("kim@example.org"), ada = DeviceOf("ada@example.org");
    const auto shared = [](const ServicePlayer& player) {
        return player.Call("/ScoreAPI/get", {{"GetUserData", true}}).json["userData"].value("Name", "");
    };
    name = "QueenBee"; // in a game that didn't note by whom
    other.Call("/ScoreAPI/save", {{"UserData", {{"Name", "ZanyElk7"}}}});
    SignIn("kim@example.org");
    EXPECT_EQ(name, "QueenBee");
    EXPECT_EQ(shared(other), "QueenBee");

    name = "ZanyElk7";
    SignIn("ada@example.org");
    EXPECT_EQ(shared(ada), "ZanyElk7") << "as long as there is no other";
    ada.Call("/ScoreAPI/save", {{"UserData", {{"Name", "Ada"}}}});
    ada.Call("/ScoreAPI/save", {{"UserData", {{"MadeUpName", "ShyOwl42"}}}});
    Zibas::Instance()->RefreshData(true);
    StepSeconds(1);
    EXPECT_EQ(name, "Ada");
    EXPECT_EQ(shared(ada), "Ada");
}

TEST_F(CloudSaveTest, KeepsANewNameThoughAnOlderRecordArrivesAfterIt) {
    SignIn("kim@example.org");
    const auto rename = [](const char* to) { ZibSetting::Instance()->userSetting.SetAvtaarName(to); };
    rename("Kim");
    StepSeconds(1);
    app->Service<SlowMachine>().seconds = 3;
    Zibas::Instance()->RefreshData(true);
    StepSeconds(0.5);
    app->Service<SlowMachine>().seconds = 0;
    rename("Kimberly");
    StepSeconds(5);
    EXPECT_EQ(ZibSetting::Instance()->userSetting.AvtaarName, "Kimberly");
}

TEST_F(CloudSaveTest, LoadsWithTheNextScreenWhatCouldNotBeHadAtSignIn) {
    const ServicePlayer other = DeviceOf("kim@example.org");
    other.Call("/ScoreAPI/save", {{"Scores", {Row(1, 5000), Row(12, 70000)}}});
    service.Ask({{"Path", "/ScoreAPI/get"}, {"Kind", "status"}, {"Code", 500}});
    SignIn("kim@example.org");
    EXPECT_TRUE(IsSeen("\"Your saved progress couldn't be loaded yet. The game tries again soon.\""));
    EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 1);
    Tap("Home/PlayButton");
    EXPECT_TRUE(WaitFor([] { return UnlockManager::MaxLevelUnlocked() == 12; }, 10));
}

TEST_F(CloudSaveTest, KeepsApartWhatItKnowsOfEachAccount) {
    Win(1, 10000);
    SignIn("kim@example.org");
    EXPECT_EQ(Scores(Elsewhere()), (std::map<int, int>{{1, 10000}}));
    const ServicePlayer ada = DeviceOf("ada@example.org");
    ada.Call("/ScoreAPI/save",
             {{"Scores", {Row(2, 22222)}}, {"UserData", {{"MaxLevel", 3}, {"AdvId", "of Ada"}}}});

    // Ada's record isn't written over before it was seen.
    service.Ask({{"Path", "/ScoreAPI/get"}, {"Kind", "status"}, {"Code", 500}});
    const int saves = CountCalls("/ScoreAPI/save");
    SignIn("ada@example.org");
    EXPECT_EQ(Caller().userId, ada.userId);
    EXPECT_EQ(CountCalls("/ScoreAPI/save"), saves);
    EXPECT_FALSE(ZibasScoreManager::HasScoreLoadedOnce());
    EXPECT_FALSE(ZibasUserDataManager::lastSavedData());
    Win(3, 30000); // has it loaded at last
    EXPECT_EQ(Scores(ada), (std::map<int, int>{{1, 10000}, {2, 22222}, {3, 30000}}))
        << "also what Kim's account has already";
    EXPECT_EQ(Prefs::GetScore(2), 22222);
}

TEST_F(CloudSaveTest, GoesOnAfterAScanThatWasCutOff) {
    SignIn("kim@example.org");
    Prefs::SetUnlock(1100);
    for (int level = 1; level < 1100; ++level)
        Prefs::SetScore(level, 500, false);
    Zibas::SaveScoreNow();
    Step(2);
    Zibas::IdentityChanged();
    EXPECT_TRUE(Scores(Elsewhere()).empty());
    Zibas::SaveScoreNow();
    StepSeconds(2);
    EXPECT_EQ(Scores(Elsewhere()).size(), 1099u) << "in several calls";
}

TEST_F(CloudSaveTest, SendsTheRecordOnlyWhenItIsNews) {
    SignIn("kim@example.org");
    for (int i = 0; i < 2; ++i) { // the first time it sends the coins for signing in
        Zibas::Instance()->RefreshData(true);
        StepSeconds(0.5);
    }
    EXPECT_FALSE(ZibasUserDataManager::GetUserDataToUpload());
    ProfileHandler::Instance()->SetUnlockedFrame(4);
    EXPECT_TRUE(ZibasUserDataManager::GetUserDataToUpload());
}

TEST_F(CloudSaveTest, ShowsNewLevelsOnAMapThatIsOpen) {
    SignIn("kim@example.org");
    Prefs::SetUnlock(4);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    StepSeconds(5);
    Elsewhere().Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 7}}}});
    MapUI::Instance()->ShowPanel(MapScreen::STORE);
    StepSeconds(1);
    Zibas::Instance()->RefreshData(true);
    StepSeconds(8);
    EXPECT_EQ(MapUI::Instance()->selectedScreen, MapScreen::STORE) << "where the player is busy";
    MapUI::Instance()->ShowMap();
    StepSeconds(8);
    EXPECT_TRUE(IsSeen("Level7/Number"));
}

TEST_F(CloudSaveTest, OffersTheNewestLevelInPlaceOfOneThatWasWonElsewhere) {
    SignIn("kim@example.org");
    Prefs::SetUnlock(4);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    const auto hearOfLevelWithCardOf = [this](int newest, int offered) {
        MapMessages::ShowPlayDialog(offered);
        StepSeconds(2);
        Elsewhere().Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", newest}}}});
        Zibas::Instance()->RefreshData(true);
        StepSeconds(8);
    };
    hearOfLevelWithCardOf(6, 4);
    EXPECT_TRUE(IsSeen("\"Level 06\""));
    Tap("PreLevelPopUp/Card/CloseButton");
    StepSeconds(1);
    hearOfLevelWithCardOf(7, 2);
    Tap("PreLevelPopUp/PlayButton");
    EXPECT_TRUE(Arrives(Constants::Levels::GAME)) << "which the player has chosen himself";
}

TEST_F(CloudSaveTest, LeadsFromAWinToTheNewestLevelThatAnotherDeviceHasOpened) {
    SignIn("kim@example.org");
    Prefs::SetUnlock(5);
    MapMessages::NewestLevelWon(4);
    MapMessages::ShowPlayDialog(5);
    Elsewhere().Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 7}}}});
    Zibas::Instance()->RefreshData(true);
    StepSeconds(1);
    ZibLoading::GoTo(Constants::Levels::GAME); // once more, for more stars
    ASSERT_TRUE(Arrives(Constants::Levels::GAME));
    ZibLoading::GoTo(Constants::Levels::MAP);
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    StepSeconds(8);
    EXPECT_EQ(MapMessages::LastVisit(), 7) << "there the player's icon stands";
    EXPECT_TRUE(IsSeen("\"Level 07\""));
}

TEST_F(CloudSaveTest, BelievesNothingImpossible) {
    SignIn("kim@example.org");
    ZibasScoreManager::Instance()->ScoreListLoaded({{.LevelId = 0, .ScoreValue = 5},
                                                    {.LevelId = 60000, .ScoreValue = 5},
                                                    {.LevelId = 1LL << 40, .ScoreValue = 5},
                                                    {.LevelId = 5, .ScoreValue = 1LL << 40},
                                                    {.LevelId = 6, .ScoreValue = -5},
                                                    {.LevelId = 7, .ScoreValue = 5}});
    StepSeconds(0.2);
    EXPECT_EQ(Prefs::LevelScoreMap(), (std::map<int, int>{{7, 5}}));
    EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 7);
    for (const int level : {-3, 50001, std::numeric_limits<int>::max()}) {
        ZibasUserDataManager::LoadedMyDataFromCloud(
            {.MaxLevel = level, .VeteranGiftRecord = VeteranGiftRecord{.isGoldRewardTaken = level}},
            std::nullopt);
        EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), 7);
        EXPECT_EQ(VeteranGiftRecord::OfThisDevice().isGoldRewardTaken, 0);
    }
}

TEST_F(CloudSaveTest, TakesOverWhatOlderGamesHaveKept) {
    for (const char* stored : {R"({"old":{"4":{"Score":900,"GoldPinRushLevel":1}},"other":{}})",
                               R"({"old":{"5":700},"other":{"6":1}})"}) {
        app->obscuredStore->SetText(OldScores::SCORE_MAP_PP_KEY, stored);
        OldScores::MigrateMyOldCloudScore("old");
        StepSeconds(0.2);
    }
    EXPECT_EQ(Prefs::LevelScoreMap(), (std::map<int, int>{{4, 900}, {5, 700}}));
    EXPECT_EQ(Prefs::GetGoldPinStatus(5), -1);
    EXPECT_TRUE(OldScores::IsOldUserMigrated("old"));
    EXPECT_FALSE(OldScores::IsOldUserMigrated("other"));

    LocalAnalytics::Data one, other;
    one.InstallationDate = DateTime::Of(2021, 1, 1);
    other.InstallationDate = DateTime::Of(2022, 1, 1);
    one.SessionCount = 3;
    other.SessionCount = 8;
    other.BannerSeen = 5;
    const auto latest = ZibasUserDataManager::GetLatest(one, other);
    EXPECT_EQ(latest->InstallationDate.Year(), 2021);
    EXPECT_EQ(latest->SessionCount, 8);
    EXPECT_EQ(latest->BannerSeen, 0);
}

} // namespace
} // namespace orbrush
