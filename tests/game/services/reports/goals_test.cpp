#include "game/services/config/user_device_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"
#include "platform/analytics/analytics.h"
#include "platform/attribution/attribution.h"
#include "tests/support/game_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

class Goals : public GameTest {
protected:
    Goals() { Begin(); }
    void Begin() {
        StartPlatform(*app);
        OpenScene();
    }
    /// What was told since the last call.
    std::string Told(EventLog& log, size_t common = 0) {
        std::string text;
        for (size_t& i = told[&log]; i < log.Events().size(); ++i) {
            const AnalyticsEvent& event = log.Events()[i];
            text += (text.empty() ? "" : "\n") + ToText(event, event.parameters.empty() ? 0 : common);
        }
        return text;
    }
    std::string Reports() { return Told(app->Service<Analytics>(), COMMON_FACTS); }
    std::string Campaigns() { return Told(app->Service<Attribution>()); }
    void MakeTester() {
        ConfigDownloader::Instance();
        ZibasAPIUserDeviceManager::Instance()->lastFetchConfig.emplace().IsTester = true;
    }
    std::map<const EventLog*, size_t> told;
};

TEST_F(Goals, ALevelIsAGoalTheFirstTime) {
    LocalAnalytics::Instance()->LocalData.AdRevenue = 0.5;
    ZibFire::State().isInitialized = false;
    GoalManager::Instance()->LevelCompleted(25);
    EXPECT_EQ(Campaigns(), R"(level_up levelName="0025" level=25)") << "the goal waits until it can be told";
    ZibFire::State().isInitialized = true;
    GoalManager::Instance()->LevelCompleted(25);
    EXPECT_EQ(Reports(), "GOAL_COMPLETE_LEVEL_0025 value=0.5");
    EXPECT_EQ(Campaigns(), "level_up levelName=\"0025\" level=25\nCOMPLETE_LEVEL_0025");
    Restart();
    told.clear();
    Begin();
    for (int level : {25, 30, 100001})
        GoalManager::Instance()->LevelCompleted(level);
    EXPECT_EQ(Reports(), "");
    EXPECT_EQ(Campaigns(), "level_up levelName=\"0025\" level=25\nlevel_up levelName=\"0030\" level=30\n"
                           "level_up levelName=\"100001\" level=100001");
}

TEST_F(Goals, APurchaseIsToldToAll) {
    PaidProduct pack{.transactionId = "T",
                     .productId = "GemLarge",
                     .name = "Gems",
                     .source = "Shop",
                     .revenueShare = 7,
                     .tier = 10,
                     .isFirst = true};
    GoalManager::Instance()->IapPaid(pack); // there is no shop yet
    EXPECT_TRUE(Reports().starts_with("iap_paid") &&
                Campaigns().ends_with("\nfirst_purchase product=\"GemLarge\" tier=10 source=\"Shop\""));
    ReportFacts::All().shopSource = [] { return "Shop"; };
    pack.isFirst = false;
    GoalManager::Instance()->IapPaid(pack);
    EXPECT_NE(Reports().find("\ncurrency_purchase"), std::string::npos);
    EXPECT_EQ(Campaigns(), R"(revenue currency="USD" amount=7.0 product_id="GemLarge" product_name="Gems")"
                           R"( product_category="Shop" quantity=1 price=7.0)");
    pack.source = "Map";
    GoalManager::Instance()->IapPaid(pack);
    EXPECT_EQ(Reports().find("currency_purchase"), std::string::npos);
    EXPECT_EQ(LocalAnalytics::GetTotalDollarsValue(), 21);
    MakeTester();
    GoalManager::Instance()->IapPaid(pack);
    EXPECT_EQ(Reports(), "");
    EXPECT_EQ(LocalAnalytics::GetTotalDollarsValue(), 21);
}

TEST_F(Goals, AnAdvertisementCountsByItsFormat) {
    for (AdFormat format :
         {AdFormat::Banner, AdFormat::App_Open, AdFormat::Native, AdFormat::Video, AdFormat::Interstitial})
        GoalManager::Instance()->AdPaid({format, "Unity", {.Placement = "Game"}, 0.25, "Exact"});
    const LocalAnalytics::Data& record = LocalAnalytics::Instance()->LocalData;
    EXPECT_EQ(record.AdRevenue, 1.25);
    EXPECT_EQ(record.BannerSeen + 10 * record.RewardedSeen + 100 * record.InterstitialSeen, 111);
    EXPECT_EQ(GoalManager::AdCount(), 2);
    EXPECT_EQ(app->Service<Attribution>().Events().size(), 5u);
    EXPECT_EQ(
        ToText(app->Service<Attribution>().Events()[1]),
        R"(ad_revenue ad_platform="Admob" currency="USD" revenue=0.25 ad_type="App_Open" network="Unity")"
        R"( precision="Exact" placement="-Game-")");
    const std::string last = ToText(app->Service<Analytics>().Events().back());
    EXPECT_NE(last.find("AdRevenue=1.25 IapRevenue=0.0 TotalRevenue=1.25 AdCount=2"), last.npos) << last;
}

TEST_F(Goals, ThePlayerIsDescribedOnceThePlatformIsThere) {
    ZibFire::State().isInitialized = false;
    ZibFireAnalyticsManager& manager = *ZibFireAnalyticsManager::Instance();
    ReportFacts::All().identities["fb_id"] = [] { return ""; };
    StepSeconds(8); // without an advertising id
    const std::map<std::string, std::string>& properties = app->Service<Analytics>().userProperties;
    EXPECT_TRUE(properties.empty());
    manager.SendUniqueGoal("MENU_LOADED");
    ZibFire::State().isInitialized = true;
    ConfigDownloader::ConfigUpdated();
    EXPECT_EQ(properties.at("screen_resolution") + " " + properties.at("aspect_ratio"), "720x1280 1.78");
    EXPECT_TRUE(properties.contains("adv_id") && !properties.contains("fb_id"));
    for (int time : {1, 2})
        manager.SendUniqueGoal("MENU_LOADED"), void(time);
    app->SetInBackground(true);
    app->SetInBackground(false);
    EXPECT_EQ(Reports(), "GOAL_MENU_LOADED\napp_open");
    manager.PlatformIsReady();
    EXPECT_EQ(Reports(), "") << "the goal has waited, but was told meanwhile";
    MakeTester();
    ConfigDownloader::ConfigUpdated();
    manager.SendUniqueGoal("PAID_USER");
    EXPECT_FALSE(manager.HasAlreadySent("PAID_USER"));
    EXPECT_FALSE(app->Service<Analytics>().isCollecting);
}

TEST_F(Goals, WhatHappensWhileThePlatformStartsIsToldOnceItIsThere) {
    for (const bool isTester : {false, true}) {
        ZibFire::State().isInitialized = false;
        if (isTester)
            MakeTester();
        ZibFireAnalyticsManager& manager = *ZibFireAnalyticsManager::Instance();
        manager.SendUniqueGoal(isTester ? "PAID_USER" : "MENU_LOADED");
        ZibFirebaseAnalytics::SendEventStartHit("Race");
        EXPECT_EQ(Reports(), "");
        ZibFire::State().isInitialized = true;
        manager.PlatformIsReady();
        EXPECT_EQ(Reports(), isTester ? "" : "Event_Shown Name=\"Race\"\nGOAL_MENU_LOADED");
        EXPECT_TRUE(app->Service<Analytics>().userProperties.contains("screen_resolution"));
    }
}

} // namespace
} // namespace orbrush
