#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/core/device/identifiers.h"
#include "game/core/time/event_manager.h"
#include "game/gifts/admin_gift_checker.h"
#include "game/progress/levels_config_downloader.h"
#include "game/services/adv_manager.h"
#include "game/services/app_version_reader.h"
#include "game/services/config/user_device_manager.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {
namespace {

class DeviceSync : public ServiceFlowTest {
protected:
    DeviceSync() {
        EXPECT_TRUE(WaitFor([] { return Manager().lastFetchConfig.has_value(); }, 30));
    }
    static ZibasAPIUserDeviceManager& Manager() { return *ZibasAPIUserDeviceManager::Instance(); }
    ServicePlayer Player() {
        const ServiceLine::Caller& caller = app->Service<ServiceLine>().caller;
        ServicePlayer player(service, caller.session);
        player.userId = caller.userId;
        return player;
    }
};

TEST_F(DeviceSync, BringsTheMakersSettingsAndKeepsThem) {
    EXPECT_EQ(Manager().lastFetchDevice->AdvId, ZibIdentifiers::Instance()->ZibAdvertiserId());
    EXPECT_EQ(Manager().lastFetchDevice->FireAuthId, Player().userId);
    EXPECT_EQ(Manager().lastFetchConfig->toPromote.size(), 3u);
    EXPECT_EQ(AdvManager::GlobalTierValue(), 0);

    Player().Call("/ScoreAPI/save", {{"UserData", {{"LocalAnalyticsData", {{"TierValue", 5}}}}}});
    ZibEventManager::Instance()->NowEvent(ZibasAPIUserDeviceManager::EVENT_LAST_FETCH_PURCHASES);
    Manager().GetUserNow();
    StepSeconds(2);
    EXPECT_EQ(AdvManager::GlobalTierValue(), 25);

    app->http->SetOnline(false);
    RestartGame();
    EXPECT_EQ(AdvManager::GlobalTierValue(), 25);
    EXPECT_EQ(ConfigDownloader::Instance()->config().toPromote.size(), 3u);
}

TEST_F(DeviceSync, AsksAgainOnlyWhenSomethingIsDue) {
    const auto send = [&](double minGap) {
        service.folder.Write("service/config.json",
                             "{\"setting\":{\"MinGap\":" + std::to_string(int(minGap)) + "}}");
    };
    const auto gap = [] { return Manager().lastFetchConfig->setting.MinGap; };
    send(7);
    Manager().RefreshPause();
    StepSeconds(2);
    EXPECT_EQ(gap(), 60);
    ZibEventManager::Instance()->NowEvent(ZibasAPIUserDeviceManager::EVENT_LAST_FETCH_GAME);
    service.Ask({{"Path", "/UserDeviceSyncAPI/"}, {"Kind", "broken"}});
    Manager().RefreshPause();
    StepSeconds(2);
    EXPECT_EQ(gap(), 60) << "a reply that can't be read changes nothing";
    Manager().RefreshPause();
    StepSeconds(2);
    EXPECT_EQ(gap(), 7);
}

TEST_F(DeviceSync, AsksAgainWhenAKillCameBeforeAllWasSaved) {
    Kill();
    OpenService();
    StartToHome(*app);
    EXPECT_TRUE(WaitFor([] { return Manager().lastFetchConfig.has_value(); }, 15));
}

TEST_F(DeviceSync, BringsGiftsAndRightsThatAreForAGameAccount) {
    SignInDesk& desk = app->Service<SignInDesk>();
    SocialLoginManager::Instance()->SignInToPlayGames();
    desk.Remember({.Subject = "player-7", .Name = "Kim", .Email = "kim@example.org", .Token = "token"});
    desk.Confirm({});
    service.folder.Write("service/config.json",
                         R"({"testers": ["player-7"], "toAward": [{"Id": "a", "PlayerId": "player-7",
                             "Message": "For you", "AwardCoins": 5, "ExpiryUtc": "2026-06-01T00:00:00Z"}]})");
    ZibEventManager::Instance()->NowEvent(ZibasAPIUserDeviceManager::EVENT_LAST_FETCH_GAME);
    Manager().GetUserNow();
    StepSeconds(2);
    EXPECT_EQ(Manager().lastFetchDevice->GoogId, "player-7");
    EXPECT_EQ(Manager().lastFetchDevice->GoogName, "Kim");
    EXPECT_TRUE(Manager().lastFetchConfig->IsTester);
    EXPECT_TRUE(AdminGiftChecker::Instance()->MyGiftAvailable);
    service.folder.Write("service/config.json", "{}");
    Manager().RefreshPause();
    StepSeconds(2);
    EXPECT_FALSE(Manager().lastFetchConfig->IsTester) << "whatever a tester's clock says, it is asked for";
}

TEST_F(DeviceSync, BringsTheMakersTables) {
    const std::string table = ReadFile(app->options.resources + "/MapData/GameLevelsConfig.csv").value_or("");
    service.folder.Write("service/orbrush/gameconfig/GameLevelsConfig.csv",
                         "Version,9999" + table.substr(table.find_first_of("\r\n")));
    service.folder.Write("service/global/appversion.csv", "orbrush,Android,1.0,999.0");
    app->SetInBackground(true);
    app->SetInBackground(false);
    EXPECT_TRUE(WaitFor([] { return AppVersionReader::Instance()->UpdateAvailable; }, 10));
    EXPECT_TRUE(WaitFor([] { return LevelsConfigDownloader::Instance()->levelConfigVersion == 9999; }, 10));
}

TEST(DeviceRecord, SendsOnlyWhatIsNew) {
    const RegisterDeviceRequest old{.AdvId = "a", .GameId = "g", .SysLang = "English", .FbName = "Kim"};
    RegisterDeviceRequest now = old;
    now.FbName.clear();
    EXPECT_FALSE(now.HasNewDataToUpload(old)) << "who has signed out is no news";
    now.FirebasePushToken = "new";
    EXPECT_TRUE(now.HasNewDataToUpload(old));
    now.RemoveDuplicates(old);
    EXPECT_EQ(ToRequestJson(now), R"({"AdvId":"a","GameId":"g","FirebasePushToken":"new","Tier":0})");
}

} // namespace
} // namespace orbrush
