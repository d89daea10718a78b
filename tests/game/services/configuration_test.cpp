#include "engine/store/obscured_store.h"
#include "game/ads/ad_switches.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/config/fire_config.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/constants.h"
#include "game/services/fire.h"
#include "game/spare/services/spare_config.h"
#include "game/wheels/spin_wheel_config.h"
#include "platform/remote_config/remote_config.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class Configuration : public GameTest {
protected:
    RemoteConfig& MakeReady() {
        ZibFire::State() = {true, true};
        RemoteConfig& remote = app->Service<RemoteConfig>();
        remote.SetDefaults(ZibFireConfig::defaultConfigValues());
        return remote;
    }
};

TEST_F(Configuration, HasItsBuiltInValuesUntilOthersAreSent) {
    for (const bool isReady : {false, true}) {
        if (isReady)
            MakeReady();
        EXPECT_TRUE(ZibFireConfig::ENABLE_ANIMATIONS);
        EXPECT_FALSE(ZibFireConfig::ENABLE_BONUS_WORLD);
        EXPECT_EQ(ZibFireConfig::AD_LEVEL, 11);
        EXPECT_EQ(ZibFireConfig::CONTINUE_PRICE_MULTI, 1.0f);
        EXPECT_TRUE(ZibFireConfig::SKILL_STRATEGY.Has(ZibFireConfig::SkillStrategy::Subtract));
        EXPECT_EQ(SPIN_WHEEL_CONFIG.Get().unPaidNumberOfDays, 20);
    }
}

TEST_F(Configuration, TakesWhatIsSent) {
    RemoteConfig& remote = MakeReady();
    remote.Activate({{"enable_animation", "None"},
                     {"enable_subscriptions", "maybe"},
                     {"ad_level", ""},
                     {"enable_any_ads", "false"},
                     {"continue_price_multi", "1200"},
                     {"spin_wheel_config", "{\"isOn\":"}});
    EXPECT_FALSE(ZibFireConfig::ENABLE_ANIMATIONS);
    EXPECT_FALSE(ZibFireConfig::ENABLE_SUBSCRIPTIONS);
    EXPECT_TRUE(log.Saw("Invalid defaultConfigValues for enable_subscriptions"));
    const size_t lines = log.lines.size();
    EXPECT_FALSE(ZibFireConfig::ENABLE_SUBSCRIPTIONS);
    EXPECT_EQ(log.lines.size(), lines) << "told once, or it pushes out what else went wrong";
    EXPECT_EQ(ZibFireConfig::AD_LEVEL, 0);
    EXPECT_FALSE(ENABLE_INTERSTITIAL_ADS);
    EXPECT_EQ(ZibFireConfig::CONTINUE_PRICE_MULTI, 1.2f);
    EXPECT_EQ(SPIN_WHEEL_CONFIG.Get().paidNumberOfDays, 5);
    remote.Activate({{"continue_price_multi", "2000"}, {"spin_wheel_config", "{\"isOn\":true}"}});
    EXPECT_EQ(ZibFireConfig::CONTINUE_PRICE_MULTI, 1.5f);
    EXPECT_TRUE(SPIN_WHEEL_CONFIG.Get().isOn);
    EXPECT_TRUE(ENABLE_INTERSTITIAL_ADS);
}

TEST_F(Configuration, OfTheServerIsTheLastThatWasSynced) {
    EXPECT_FALSE(ConfigDownloader::IsTester());
    const ConfigDownloader::Config& builtIn = ConfigDownloader::Instance()->config();
    EXPECT_EQ(builtIn.DateCreated, ZibUnbiasedTime::UtcNow());
    EXPECT_EQ(builtIn.GetAdPrecisionVal("us"), 20);
    EXPECT_EQ(builtIn.GetAdPrecisionVal("de"), 1);
    EXPECT_TRUE(SpareConfig::GetBoolFromConfig("enable_liveops"));
    EXPECT_FALSE(SpareConfig::GetBoolFromConfig("ENABLE_LIVEOPS"));
    EXPECT_EQ(SpareConfig::ToString(builtIn.setting).substr(0, 56),
              "[Setting: MinGap=60, MinGapAdLocation=0, Adjust=1, NewLe");

    app->obscuredStore->SetText(
        ZibasAPIUserDeviceManager::PP_KEY_LAST_GAME,
        R"({"IsTester":true,"LevelMapFix":{"12":40},"setting":{"ENABLE_LIVE_OPS":false},)"
        R"("toAward":[{"Id":"a","AwardCoins":5}],"adPrecisionMap":{"de":3}})");
    ZibasAPIUserDeviceManager::Instance();
    const ConfigDownloader::Config& synced = ConfigDownloader::Instance()->config();
    EXPECT_TRUE(ConfigDownloader::IsTester());
    EXPECT_EQ(synced.LevelMapFix.at(12), 40);
    EXPECT_EQ(synced.toAward.at(0).AwardCoins, 5);
    EXPECT_EQ(synced.setting.AdLevelMap, 75); // what wasn't sent
    EXPECT_EQ(synced.GetAdPrecisionVal("us"), 1);
    EXPECT_FALSE(SpareConfig::GetBoolFromConfig("enable_liveops"));
    EXPECT_EQ(SpareConfig::ToString(
                  ZibJsonConvert::Deserialize<ConfigDownloader::Config>(SpareConfig::ToString(synced))),
              SpareConfig::ToString(synced));

    int heard = 0;
    ConfigDownloader::ConfigUpdated.Add([&] { ++heard; });
    ConfigDownloader::Instance()->ConfigDownloaded(std::nullopt);
    ConfigDownloader::Instance()->ConfigDownloaded(synced);
    EXPECT_EQ(heard, 1);
    EXPECT_TRUE(log.Saw("I am a tester"));
}

TEST_F(Configuration, TellsWhereThePlayerIs) {
    using namespace Constants::Levels;
    const char* const PLACES[] = {"", "", "", "menu", "map", "game", "menu", "game", "", "", ""};
    for (int index = 0; index < 11; ++index) {
        app->world.SetActiveScene(app->world.AddScene("scene", index));
        const std::string place = PLACES[index];
        EXPECT_EQ(IsMenu(), place == "menu") << index;
        EXPECT_EQ(IsMap(), place == "map") << index;
        EXPECT_EQ(IsGame(), place == "game") << index;
    }
}

} // namespace
} // namespace orbrush
