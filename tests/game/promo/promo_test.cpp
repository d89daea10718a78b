#include "engine/net/http_client.h"
#include "game/core/net/addresses.h"
#include "game/core/net/reachability.h"
#include "game/map/show_ad_popup.h"
#include "game/promo/app_install_checker.h"
#include "game/promo/cross_promo_popup.h"
#include "game/promo/promo_report.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/text/communicator.h"
#include "platform/browser/browser.h"
#include "tests/support/reports.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {
namespace {

class Promotion : public ServiceFlowTest {
protected:
    AppInstallChecker& Apps() { return *AppInstallChecker::Instance(); }
    /// As the makers' service would send them.
    void Send(std::vector<PromoApp> apps) {
        ConfigDownloader::Config config;
        config.PromoAppDir = "https://pictures.example/";
        config.toPromote = std::move(apps);
        ZibasAPIUserDeviceManager::Instance()->lastFetchConfig = config;
        ConfigDownloader::ConfigUpdated();
        Step(10);
    }
    const std::vector<std::string>& Opened() { return app->Service<Browser>().Opened(); }
};

PromoApp Game(const std::string& package, int weightage = 1) {
    return {.name = package, .package = package, .iconUrls = {package + ".png"}, .weightage = weightage};
}

/// Without the games that the service really has.
class SentPromotion : public Promotion {
protected:
    SentPromotion() {
        Apps().GetObject().Destroy();
        Step();
        Send({});
        EXPECT_FALSE(Apps().GetAppToPromote());
    }
};

TEST_F(Promotion, LeadsFromTheMapAndTheSettingsToAGamesPage) {
    Reach(15);
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    StepSeconds(2);
    EXPECT_FALSE(IsSeen("AppPromoAdButton"));
    ASSERT_TRUE(WaitFor([&] { return Apps().GetAppToPromote().has_value(); }, 20));
    Reach(16);
    RestartGame();
    Tap("Home/PlayButton");
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    ASSERT_TRUE(WaitFor([&] { return IsSeen("AppPromoAdButton"); }));
    Tap("AppPromoAdButton");
    Tap("InstallButton");
    ASSERT_EQ(Opened().size(), 1u);
    const std::string page = Opened().front(),
                      begin = Addresses::Get().gamePages.front() + "?id=org.orbrush.";
    EXPECT_TRUE(page.starts_with(begin)) << page;
    EXPECT_TRUE(page.ends_with("%26utm_medium%3Dinappcross%26utm_campaign%3Dorg.orbrush.game")) << page;
    PressBack();
    EXPECT_FALSE(IsSeen("CrossPromoUI"));

    for (int visit = 0; visit < 2; ++visit) { // also the second time
        Tap("SettingsButton");
        EXPECT_TRUE(WaitFor([&] { return IsSeen("Settings/AppPromoAdButton"); })) << visit;
        Tap("MoreButton");
        EXPECT_FALSE(IsSeen("Settings/AppPromoAdButton"));
        PressBack();
    }
}

TEST_F(Promotion, OpensNothingOffline) {
    app->http->SetOnline(false);
    ASSERT_TRUE(WaitFor([] { return ZibReachability::Instance()->IsOffline(); }, 60));
    CrossPromoPopUp::OpenApp(Game("org.example.Other"));
    StepSeconds(1);
    EXPECT_TRUE(Opened().empty());
    EXPECT_TRUE(IsSeen("ZibDialogUIPopUp") || IsSeen("ZibDialog"));
}

TEST_F(SentPromotion, IsForGamesThatThePlayerDoesNotHave) {
    Send({Game(""), Game(Communicator::PACKAGE)});
    EXPECT_FALSE(Apps().GetAppToPromote()) << "not sold here, and this one";
    Send({Game("org.example.Other"), Game("org.example.Other")});
    ASSERT_TRUE(Apps().GetAppToPromote());
    EXPECT_EQ(Apps().GetAppToPromote()->iconUrls.front(), "https://pictures.example/org.example.Other.png");
}

TEST_F(SentPromotion, OpensByItselfOnlyToWhoSeesAdvertisements) {
    Send({Game("a")});
    const MapOffers::Offer& offer = ShowAdPopup::Offers().crossPromotion;
    EXPECT_TRUE(offer.isAvailable());
    LocalAnalytics::Instance()->LocalData.TierValue = 1; // the first purchase
    EXPECT_FALSE(offer.isAvailable());
}

TEST_F(SentPromotion, PicksByWeightAndShowsWhatWasSeenLeast) {
    Send({Game("a", 1), Game("b", 3)});
    int picked = 0;
    for (int draw = 0; draw < 400; ++draw) {
        picked += Apps().GetAppToPromote()->name == "a";
        EXPECT_EQ(Apps().GetAppToPromote()->name, Apps().GetAppToPromote()->name) << "until one was seen";
        Apps().Viewed("x");
    }
    EXPECT_NEAR(picked, 200, 50); // the first one has a draw more than its weight

    const std::vector<std::string> icons{"1", "2", "3"};
    for (const char* url : {"1", "1", "2", "3"})
        Apps().Viewed(url);
    EXPECT_EQ(Apps().GetLowestViewed(icons), "2");
    Apps().Viewed("2");
    RestartGame(); // it is kept
    EXPECT_EQ(Apps().GetLowestViewed(icons), "3");
    EXPECT_EQ(Apps().GetLowestViewed({}), "");
}

TEST_F(GameTest, TheMakersHearOfTheirOtherGamesLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendCrossPromoClickHit("App", "Icon", "i", "n", "Map"); },
         R"(CrossPromoClicked Category="App" Type="Icon" Name="i" Other="n" Source="Map")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
