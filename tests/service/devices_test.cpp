#include "tests/support/service_fixture.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

struct ServiceDevices : testing::Test {
    TestService service;
    ServicePlayer player{service};

    ServiceJson Sync(const ServicePlayer& who, ServiceJson more = ServiceJson::object(),
                     const std::string& device = "Device:one") {
        ServiceJson request = {{"AdvId", device},
                               {"GameId", "orbrush"},
                               {"OpGetDevice", true},
                               {"OpGetPurchase", true},
                               {"OpGetGameConfig", true}};
        request.update(more);
        return who.Call("/UserDeviceSyncAPI/", request).json;
    }
};

} // namespace

TEST_F(ServiceDevices, KeepWhatTheirGamesTell) {
    Sync(player, {{"ToSaveDevice", {{"SysLang", "English"}, {"FbName", "Kim"}, {"Nonsense", "x"}}}});
    const ServiceJson device = Sync(player, {{"ToSaveDevice", {{"SysLang", "German"}}}})["MyDevice"];
    EXPECT_EQ(device["SysLang"], "German");
    EXPECT_EQ(device["FbName"], "Kim");
    EXPECT_FALSE(device.contains("Nonsense"));
    EXPECT_FALSE(Sync(player, ServiceJson::object(), "Device:two")["MyDevice"].contains("FbName"));
    EXPECT_FALSE(Sync(ServicePlayer(service))["MyDevice"].contains("FbName")) << "another player's";
    for (int other = 1; other <= 20; ++other)
        Sync(player, {{"ToSaveDevice", {{"SysLang", "Thai"}}}}, "Device:" + std::to_string(other));
    EXPECT_FALSE(Sync(player)["MyDevice"].contains("FbName")) << "the one that was silent for longest goes";
    EXPECT_EQ(player.Call("/UserDeviceSyncAPI/", {{"OpGetDevice", true}}).Status(), 1) << "of no device";
    EXPECT_EQ(
        player.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"}, {"GameId", std::string(300, 'x')}}).Status(), 1);
    EXPECT_EQ(player.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"}}).json.size(), 2u)
        << "nothing was asked for";
}

TEST_F(ServiceDevices, LearnWhatThePlayerHasPaidOnAllOfThem) {
    EXPECT_EQ(Sync(player)["MyPurchase"]["TierValue"], 0);
    player.Call("/ScoreAPI/save", {{"UserData", {{"LocalAnalyticsData", {{"TierValue", 8}}}}}});
    EXPECT_EQ(Sync(player, ServiceJson::object(), "Device:new")["MyPurchase"]["TierValue"], 40);
}

TEST_F(ServiceDevices, GetTheConfigurationThatIsForThem) {
    const ServiceJson usual = Sync(player)["GameConfig"];
    EXPECT_TRUE(usual["setting"].is_object());
    EXPECT_EQ(usual["IsTester"], false);
    const std::string folder = usual["PromoAppDir"], icon = usual["toPromote"][0]["iconUrls"][0];
    EXPECT_TRUE(Get(service, folder + icon).body.starts_with("\x89PNG"));
    EXPECT_EQ(Get(service, folder + "../../../service.db").status, 404);

    const ServicePlayer other(service);
    service.folder.Write(
        "service/config.json",
        R"({"setting": {"MinGap": 5}, "testers": ["Device:test", ")" + other.userId +
            R"("], "viewerData": {"Country": "NO"}, "toAward": [{"Id": "a", "FireAuthId": ")" +
            player.userId + R"("}, {"Id": "b", "DeviceId": "D"}, {"Id": "c"}]})");
    const ServiceJson mine = Sync(player), others = Sync(other, {{"ToSaveDevice", {{"DeviceId", "D"}}}});
    EXPECT_EQ(mine["GameConfig"]["setting"]["MinGap"], 5);
    EXPECT_EQ(mine["viewerData"]["Country"], "NO");
    ASSERT_EQ(mine["GameConfig"]["toAward"].size(), 1u);
    EXPECT_EQ(mine["GameConfig"]["toAward"][0]["Id"], "a");
    ASSERT_EQ(others["GameConfig"]["toAward"].size(), 1u);
    EXPECT_EQ(others["GameConfig"]["toAward"][0]["Id"], "b");
    EXPECT_EQ(mine["GameConfig"]["IsTester"], false);
    EXPECT_EQ(others["GameConfig"]["IsTester"], true);
    EXPECT_FALSE(mine["GameConfig"].contains("testers"));
    const ServiceJson device = {{"ToSaveDevice", {{"DeviceId", other.userId}, {"GoogId", other.userId}}}};
    EXPECT_EQ(Sync(player, device, other.userId)["GameConfig"]["IsTester"], false) << "all can read the id";

    service.folder.Write("tester", "");
    EXPECT_EQ(Sync(player)["GameConfig"]["IsTester"], true) << "who has the service to himself";

    service.folder.Write("service/config.json", "{");
    EXPECT_EQ(player.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"}}).http, 500) << "the game keeps what it has";
}

} // namespace orbrush
