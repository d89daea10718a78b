#include "game/core/time/event_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/fire.h"
#include "game/start/fire_initializer.h"
#include "game/wheels/spin_wheel_config.h"
#include "platform/back_end/back_end.h"
#include "platform/remote_config/remote_config.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class FetchedSettings : public GameTest {
protected:
    std::vector<int64_t> heard; // the value that listeners found

    void Begin() {
        ZibFireInitializer::Instance();
        ZibFireConfigManager::ConfigUpdated.Add([this] { heard.push_back(ZibFireConfig::AD_LEVEL); });
    }
    double HoursToNextFetch() {
        return ZibEventManager::Instance()
            ->GetTimeRemaining(ZibFireConfigManager::EVENT_FETCH_CONFIG_KEY)
            .TotalHours();
    }
};

TEST_F(FetchedSettings, ArriveLateAndStay) {
    saves.Write(RemoteConfig::FILE_NAME,
                R"({"ad_level": 50, "enable_subscriptions": false, "spin_wheel_config": {"isOn": true}})");
    app->Service<RemoteConfig>().service.seconds = 8;
    Begin();
    StepSeconds(2.4);
    EXPECT_FALSE(ZibFire::IsReady());
    StepSeconds(1);
    EXPECT_TRUE(ZibFire::IsReady());
    StepSeconds(5);
    EXPECT_EQ(ZibFireConfig::AD_LEVEL, 11);
    EXPECT_NEAR(HoursToNextFetch(), 2, 0.01);
    StepSeconds(5);
    EXPECT_EQ(heard, std::vector<int64_t>{50});
    EXPECT_FALSE(ZibFireConfig::ENABLE_SUBSCRIPTIONS);
    EXPECT_TRUE(SPIN_WHEEL_CONFIG.Get().isOn);
    EXPECT_NEAR(HoursToNextFetch(), 4, 0.01);

    saves.Write(RemoteConfig::FILE_NAME, R"({"ad_level": 70})");
    Restart();
    heard.clear();
    EXPECT_FALSE(ZibFireConfig::ENABLE_SUBSCRIPTIONS) << "from the first moment";
    EXPECT_TRUE(ZibFireConfig::ENABLE_ANIMATIONS);
    Begin();
    StepSeconds(15);
    EXPECT_TRUE(heard.empty()) << "asked again too soon";
    EXPECT_EQ(ZibFireConfig::AD_LEVEL, 50);
}

TEST_F(FetchedSettings, AFailureLeavesThoseInForce) {
    RemoteConfig& remote = app->Service<RemoteConfig>();
    remote.Activate({{"ad_level", "30"}});
    Begin();
    using enum RemoteConfig::FetchStatus;
    using Reason = RemoteConfig::FailureReason;
    for (const RemoteConfig::Fetched& answer :
         {RemoteConfig::Fetched{Failure, Reason::Error}, {Failure, Reason::Throttled}, {Pending}}) {
        remote.service.answer = answer;
        ZibFireConfigManager::Instance()->FetchDataAsync();
        StepSeconds(5);
        EXPECT_EQ(ZibFireConfig::AD_LEVEL, 30);
        EXPECT_NEAR(HoursToNextFetch(), 2, 0.01);
    }
    EXPECT_TRUE(log.Saw("No settings from afar before"));

    remote.service.answer = {Success};
    saves.Write(RemoteConfig::FILE_NAME, "{\"ad_level\": 50");
    ZibFireConfigManager::Instance()->FetchDataAsync();
    StepSeconds(1);
    EXPECT_EQ(ZibFireConfig::AD_LEVEL, 30);
    EXPECT_TRUE(heard.empty());
}

TEST_F(FetchedSettings, WithoutThePlatformAllStaysAsItWas) {
    app->Service<BackEnd>().status = BackEnd::Status::Missing;
    app->Service<RemoteConfig>().Activate({{"ad_level", "30"}});
    Begin();
    StepSeconds(10);
    EXPECT_FALSE(ZibFire::IsReady());
    EXPECT_FALSE(ZibFireConfigManager::HasInstance());
    EXPECT_EQ(ZibFireConfig::AD_LEVEL, 30);
    EXPECT_EQ(ZibFireConfig::MATCHLESS_THRESHOLD, 7);
}

} // namespace
} // namespace orbrush
