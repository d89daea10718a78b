#include "game/ads/ad_audience.h"
#include "game/ads/ad_network.h"
#include "game/ads/interstitials.h"
#include "game/core/device/identifiers.h"
#include "game/services/adv_manager.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/fire.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/popup/no_video.h"
#include "platform/ads/ad_service.h"
#include "platform/ads/consent.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

class Breaks : public FlowTest {
protected:
    Breaks() {
        WaitFor([] { return ZibFire::IsReady(); });
        StepSeconds(20);
        app->Service<RemoteConfig>().Activate({}); // the built-in gap, which is shorter
        Reach(75);
        Player().TotalPlayTimeMin = 20;
    }
    LocalAnalytics::Data& Player() { return LocalAnalytics::Instance()->LocalData; }
    bool CanShowOnMap() { return Interstitials::Instance()->CanShowAd(AdLocation::MAP_FORCE); }
};

TEST_F(Breaks, AreForWhoPlaysALotAndNeverPaid) {
    EXPECT_TRUE(CanShowOnMap());
    Reach(74);
    EXPECT_FALSE(CanShowOnMap());
    EXPECT_TRUE(Interstitials::Instance()->CanShowAd(AdLocation::LOCAL_GIFT));
    Reach(75);
    Player().TotalPlayTimeMin = 19;
    EXPECT_FALSE(CanShowOnMap());
    Player().TotalPlayTimeMin = 40;
    AdvManager::GlobalTierValue() = 1;
    EXPECT_FALSE(CanShowOnMap());

    struct Row {
        int spentHere;
        float known, factor;
        bool ads;
    };
    for (const Row& row : {Row{0, 0, 0, true},
                           {0, 1, 0.1f, true},
                           {0, 5, 0.2f, true},
                           {1, 0, 0.2f, false},
                           {4, 25, 0.5f, false},
                           {5, 0, 0.5f, false},
                           {0, 40, 0.9f, true},
                           {10, 0, 1, false},
                           {0, 100, 1, false}}) {
        Player().TierValue = row.spentHere;
        AdvManager::GlobalTierValue() = row.known;
        EXPECT_EQ(AdAudience::GetPremimumFactor(), row.factor) << row.spentHere << " " << row.known;
        EXPECT_EQ(AdAudience::CanShowAds(), row.ads) << row.spentHere << " " << row.known;
    }
}

TEST_F(Breaks, ComeOnTheMapWithAGapAndNeverInALevel) {
    Interstitials& breaks = *Interstitials::Instance();
    EXPECT_FALSE(breaks.HasInterstitial());
    ASSERT_TRUE(WaitFor([&] { return breaks.HasInterstitial(); }));
    app->scenes.Load("Level");
    StepSeconds(2);
    breaks.ShowAd(AdLocation::LOCAL_GIFT, 0);
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("AdScreen"));
    EXPECT_EQ(breaks.AdSkipCounter, 1);

    ZibLoading::GoTo(Constants::Levels::MAP);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("AdScreen"); }, 20));
    EXPECT_FALSE(IsSeen("AdScreen/Leave")) << "not at once";
    ASSERT_TRUE(WaitFor([&] { return IsSeen("GoOnButton"); }));
    Tap("GoOnButton");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("AdScreen"));
    EXPECT_EQ(AdvManager::InterstitialClosedCount(), 1);
    EXPECT_EQ(breaks.AdSkipCounter, 0);
    EXPECT_FALSE(CanShowOnMap()) << "not so soon again";
}

TEST_F(Breaks, EndWellWhereMemoryRunsLow) {
    app->Service<RemoteConfig>().Activate({{"enable_low_memory_ads", "true"}});
    ZibLoading::GoTo(Constants::Levels::MAP);
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    ASSERT_TRUE(WaitFor([&] { return Interstitials::Instance()->HasInterstitial(); }));
    Interstitials::Instance()->ShowInterstitial({"Test"}, 0);
    StepSeconds(1);
    ZibLowMemoryTrigger::Instance()->OnLowMemory();
    StepSeconds(1);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("GoOnButton"); }));
    Tap("GoOnButton");
    StepSeconds(1);
    EXPECT_EQ(app->clock.timeScale, 1);
    EXPECT_FALSE(WaitFor([&] { return Interstitials::Instance()->HasInterstitial(); }, 10)) << "no more now";
}

TEST_F(Breaks, EarnWhatIsKnownOfThem) {
    struct Case {
        int64_t micros;
        AdValue::Precision precision;
        double revenue;
    };
    ZibIdentifiers::Instance()->UserLocale.CountryCode = "nz"; // for which no limit is known
    for (const Case& each : {Case{1500000, AdValue::Estimated, 1},
                             {1500000, AdValue::Precise, 1.5},
                             {0, AdValue::Unknown, 0.0001},
                             {0, AdValue::Precise, 0.00001}})
        EXPECT_DOUBLE_EQ(RevenueOf({.micros = each.micros, .precision = each.precision}), each.revenue);
    EXPECT_EQ(GetAdNetwork("com.UNITY.ads"), AdNetwork::UnityAds);
    EXPECT_EQ(GetAdNetwork(""), AdNetwork::Admob);
}

TEST_F(Breaks, NeedThePlayersConsentWhereTheMakersAskForIt) {
    app->Service<RemoteConfig>().Activate({{"enable_ump", "true"}});
    RestartGame();
    ASSERT_TRUE(WaitFor([&] { return IsSeen("ConsentForm"); }));
    StepSeconds(0.5);
    Tap("ConsentForm/Decline");
    EXPECT_FALSE(WaitFor([] { return AdvManager::HasRewardedVideo(); }, 4));
    RestartGame();
    WaitFor([] { return ZibFire::IsReady(); });
    StepSeconds(4);
    EXPECT_FALSE(IsSeen("ConsentForm")) << "it was answered";
    EXPECT_EQ(AdvManager::WhyNoVideo(), VideoObstacle::Declined);
    NoVideo::Tell(); // to who wants one
    StepSeconds(1);
    Tap("ConsentForm/Agree");
    EXPECT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
}

TEST_F(Breaks, AskForConsentAfterTheLevelAndWithOneForm) {
    const auto forms = [&] { return app->world.FindAll<ConsentForm>().size(); };
    app->scenes.Load("Level");
    StepSeconds(1);
    app->Service<RemoteConfig>().Activate({{"enable_ump", "true"}});
    ZibFireConfigManager::ConfigUpdated(); // long after the start
    StepSeconds(2);
    EXPECT_EQ(forms(), 0u) << "nobody is asked while playing";
    ZibLoading::GoTo(Constants::Levels::MAP);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("ConsentForm"); }, 20));
    for (int i = 0; i < 2; ++i) {
        app->SetInBackground(true);
        app->SetInBackground(false);
        StepSeconds(1);
    }
    EXPECT_EQ(forms(), 1u);
    Tap("ConsentForm/Agree");
    EXPECT_EQ(forms(), 0u);
    EXPECT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
}

} // namespace
} // namespace orbrush
