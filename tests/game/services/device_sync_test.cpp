#include "engine/net/http_client.h"
#include "game/core/device/identifiers.h"
#include "game/core/time/event_manager.h"
#include "game/services/adv_manager.h"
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
