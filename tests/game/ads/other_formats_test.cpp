#include "engine/draw/camera.h"
#include "game/ads/ad_director.h"
#include "game/ads/ad_reports.h"
#include "game/ads/banner_ads.h"
#include "game/ads/fake_test_ads.h"
#include "game/ads/screen_ads.h"
#include "game/core/testers/tester_tool.h"
#include "game/level/gameplay_controller.h"
#include "game/services/billing_manager.h"
#include "game/services/fire.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/local_analytics.h"
#include "game/spare/services/ad_unit_id.h"
#include "platform/ads/ad_day.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/screens/flow_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using OtherAds = FlowTest;

TEST_F(OtherAds, OpenTheGameWithinFourHours) {
    AppOpenAds& ads = AppOpenAds::Instance();
    const auto load = [&] {
        ads.LoadAd();
        StepSeconds(2);
    };
    load();
    app->PassTime(TimeSpan::FromMinutes(239));
    EXPECT_TRUE(ads.IsAdReady());
    app->PassTime(TimeSpan::FromMinutes(1));
    EXPECT_FALSE(ads.IsAdReady());
    ads.ShowAd();
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("AdScreen"));

    load();
    ads.ShowAd();
    StepSeconds(1);
    EXPECT_TRUE(ads.isAdShowing);
    EXPECT_TRUE(IsSeen("AdScreen"));
    ads.ShowAd(); // not a second time
    Tap("GoOnButton");
    EXPECT_FALSE(ads.isAdShowing);
    EXPECT_FALSE(IsSeen("AdScreen"));

    load();
    AdDay{.showFails = true}.Store();
    int failures = 0;
    ads.OnAdFailedToShow.Add([&](AdNetwork, const std::string&) { ++failures; });
    ads.ShowAd();
    StepSeconds(1);
    EXPECT_EQ(failures, 1);
    EXPECT_FALSE(ads.IsAdReady());
}

class Banners : public FlowTest {
protected:
    Banners() {
        Reach(46);
        WaitFor([] { return ZibFire::IsReady(); });
        StepSeconds(3); // for the first settings from afar
        app->Service<RemoteConfig>().Activate({{"enable_game_banner_ads", "true"}});
    }
    void PlayLevel(int level) {
        GlobalData::SetCurrentLevel(level);
        ZibLoading::GoTo(Constants::Levels::GAME);
        ASSERT_TRUE(Arrives(Constants::Levels::GAME));
        StepSeconds(3);
    }
};

TEST_F(Banners, LieBelowTheLevelAndLeadToAPage) {
    PlayLevel(46);
    ASSERT_TRUE(IsSeen("Banner"));
    EXPECT_TRUE(BannerAds::Instance()->IsAdReady());
    Tap("Banner/Strip/Ground");
    ASSERT_TRUE(IsSeen("AdScreen"));
    EXPECT_NEAR(MiddleOf(*FindSeen("AdScreen/Front/Ground")).y, app->ScreenSize().y / 2, 1) << "covers all";
    const double gameTime = app->clock.gameTime;
    Tap("GoOnButton");
    EXPECT_LT(app->clock.gameTime - gameTime, 0.6) << "the level stood still";
    StepSeconds(1);
    EXPECT_EQ(app->clock.timeScale, 1);
    EXPECT_FALSE(IsSeen("Banner")) << "it was seen";
    EXPECT_TRUE(IsSeen("BannerFiller")) << "nothing moves";
}

TEST_F(Banners, GiveTheirRoomBackToWhoPays) {
    PlayLevel(46);
    GameplayController::onGameContinue();
    Step();
    EXPECT_TRUE(IsSeen("BannerFiller"));
    EXPECT_LT(Camera::Main()->viewport.height, 1);
    BillingManager::OnPurchasedSuccess("any");
    LocalAnalytics::Instance()->LocalData.TierValue = 1;
    BillingManager::ProductAwarded("any");
    Step();
    EXPECT_FALSE(IsSeen("BannerFiller"));
    EXPECT_FALSE(IsSeen("Banner"));
    EXPECT_EQ(Camera::Main()->viewport.height, 1);
}

TEST_F(Banners, GoWhenMemoryRunsShort) {
    app->Service<RemoteConfig>().Activate(
        {{"enable_game_banner_ads", "true"}, {"enable_low_memory_ads", "true"}});
    PlayLevel(46);
    ASSERT_TRUE(IsSeen("Banner"));
    ZibLowMemoryTrigger::Instance()->OnLowMemory();
    Step();
    EXPECT_FALSE(IsSeen("Banner"));
    EXPECT_FALSE(BannerAds::CanShowBannerAd());
}

TEST_F(OtherAds, AreSimulatedForTesters) {
    app->world.Find<ZibTesterTool>()->debugConsole->SetActive(true);
    FakeTestAds& ads = *FakeTestAds::Instance();
    int failures = 0;
    ads.onFail = [&] { ++failures; };
    ads.SetRewardedAdReady();
    ads.ShowRewardedAds();
    EXPECT_EQ(app->clock.timeScale, 0);
    ads.CompleteRewardedAds();
    EXPECT_EQ(app->clock.timeScale, 0) << "only the picture has gone";
    ads.CloseRewardedAds();
    EXPECT_EQ(app->clock.timeScale, 1);
    EXPECT_FALSE(ads.IsRewardedAdReady());
    ads.ShowRewardedAds();
    ads.SkipRewardedAds();
    EXPECT_EQ(app->clock.timeScale, 1);
    EXPECT_FALSE(AdDirector::Instance()->IsAdShowing());
    EXPECT_EQ(failures, 1);
    ads.ShowRewardedAds();
    app->world.Find<ZibTesterTool>()->debugConsole->SetActive(false);
    EXPECT_EQ(app->clock.timeScale, 1) << "nobody else could go on";
}

TEST(AdUnitIds, AreTriedInTurn) {
    ZibAdUnitId id("a");
    EXPECT_EQ(id.GetId(), "a");
    EXPECT_FALSE(id.MoveNext());
    id.SetUnitIds({"x", "y"});
    EXPECT_TRUE(id.MoveNext());
    id.SetUnitIds({"x", "y"});
    EXPECT_FALSE(id.MoveNext());
    EXPECT_EQ(id.GetId(), "y");
    id.Reset();
    EXPECT_EQ(id.GetId(), "x");
}

TEST_F(GameTest, TheMakersHearOfAdvertisementsLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { AdReports::SendAdLoadError("Banner", "Unity", "none"); },
         R"(ad_load_error Category="Admob" Source="Unity" Type="Banner" Result="none")"},
        {[] { AdReports::SendAdViewErrorHit("Banner", "Unity", "none"); },
         R"(ad_view_error Type="Banner" Source="Unity" Result="none")"},
        {[] { AdReports::SendAdLoading("Video"); }, R"(ad_loading Category="Admob" Type="Video")"},
        {[] { AdReports::SendAdLoaded("Interstitial", "Unity"); },
         R"(ad_loaded Category="Admob" Source="Unity" Type="Interstitial")"},
        {[] { AdReports::SendAdShow("Banner", "Unity"); },
         R"(ad_shown Category="Admob" Source="Unity" Type="Banner")"},
        {[] { AdReports::SendAdOpened("Banner", "Unity"); },
         R"(ad_opened Category="Admob" Source="Unity" Type="Banner")"},
        {[] { AdReports::SendAdClosed("Banner", "Unity"); },
         R"(ad_closed Category="Admob" Source="Unity" Type="Banner")"},
        {[] { AdReports::SendAdClicked("Banner", "Unity"); },
         R"(ad_clicked Category="Admob" Source="Unity" Type="Banner")"},
        {[] { AdReports::SetPreLevelFreeBoostViewHit("P"); },
         R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="Viewed")"},
        {[] { AdReports::SetPreLevelFreeBoostClickHit("P"); },
         R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="Win")"},
        {[] { AdReports::SetPreLevelFreeBoostCompletedHit("P"); },
         R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="WinCompleted")"},
        {[] { AdReports::SetPreLevelViewHit("P"); },
         R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="Viewed")"},
        {[] { AdReports::SetPreLevelClickHit("P"); },
         R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="Win")"},
        {[] { AdReports::SetPreLevelCompletedHit("P"); },
         R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="WinCompleted")"},
        {[] { AdReports::SetWinLvlRewardedViewHit("P", "T"); },
         R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="Viewed")"},
        {[] { AdReports::SetWinLvlRewardedClickHit("P", "T"); },
         R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="Win")"},
        {[] { AdReports::SetWinLvlRewardedCompletedHit("P", "T"); },
         R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="WinCompleted")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
