#include "engine/store/obscured_store.h"
#include "game/economy/boost_manager.h"
#include "game/economy/buy_dialog.h"
#include "game/map/show_ad_popup.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/shop/ads_request.h"
#include "game/shop/videos/store_ad_item.h"
#include "game/shop/videos/theme_pack_ad_handler.h"
#include "game/ui/popup/popup_canvas.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/shop/purchase_fixture.h"

using namespace orbrush;
using Packs = SeasonalPackManager;

/// Packs that are earned by watching videos, for who has come far and never paid.
class VideoPacks : public PurchaseTest {
protected:
    VideoPacks() {
        LetGreet({MapStep::ThemePack});
        Reach(210);
    }

    int Bombs() { return BoostManager::Instance()->GetBoostCount(BoostType::Bomb); }
    int Rainbows() { return BoostManager::Instance()->GetBoostCount(BoostType::Magic); }
    void OpenShop() {
        GoToMap();
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "Test");
        StepSeconds(2);
    }
    template <class Item> Ref<ZibButtonInteractable> WatchButton() {
        return app->world.Find<Item>()->buttonWatchAd;
    }
    /// To its end, as soon as there is one, and back.
    template <class Item> void Watch() {
        WatchToItsEnd<Item>();
        Tap("CollectButton");
        StepSeconds(1.5);
    }
    template <class Item> void WatchToItsEnd() {
        ASSERT_TRUE(WaitFor([&] { return WatchButton<Item>()->IsInteractable(); }, 20));
        WatchButton<Item>()->FireClick();
        ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }, 20));
        StepSeconds(0.5); // in which the reward is reported
    }
};

TEST_F(VideoPacks, TheShopsPackComesAfterFiveVideosOnceADay) {
    const int gems = ItemManager::Gems(), bombs = Bombs(), rainbows = Rainbows();
    for (int video = 1; video <= 5; ++video) {
        OpenShop();
        if (video % 2 == 0)
            Watch<StoreAdItem>();
        else
            WatchToItsEnd<StoreAdItem>(); // it counts already
        KillAndReturn();
        EXPECT_EQ(app->obscuredStore->GetInt(StoreAdItem::STORE_ADS_WATCHED), video % 5);
        EXPECT_EQ(ItemManager::Gems(), gems + (video == 5 ? 80 : 0));
        EXPECT_EQ(Bombs() + Rainbows(), bombs + rainbows + (video == 5 ? 2 : 0));
        app->PassTime(TimeSpan::FromMinutes(1));
    }
    OpenShop();
    StepSeconds(5);
    EXPECT_FALSE(WatchButton<StoreAdItem>()->IsInteractable());
    EXPECT_TRUE(app->world.Find<StoreAdItem>()->goPackAvailableObject->IsActive());
    app->PassTime(TimeSpan::FromDays(1));
    Watch<StoreAdItem>();
    EXPECT_EQ(app->obscuredStore->GetInt(StoreAdItem::STORE_ADS_WATCHED), 1);
}

TEST_F(VideoPacks, TheSeasonsPackIsEarnedOnceAndEndsItsOffer) {
    Packs::ThemeForTest() = ThemeCode::Valentines;
    GoToMap();
    ASSERT_EQ(Packs::Instance()->GetThemePackBillingId(), Ids::DEAL_PACK_2);
    const int gems = ItemManager::Gems(), bombs = Bombs(), rainbows = Rainbows();
    for (int video = 1; video <= 5; ++video) {
        ASSERT_TRUE(IsSeen("ValentinesPack2"));
        Watch<ThemePackAdHandler>();
        app->PassTime(TimeSpan::FromMinutes(1));
    }
    StepSeconds(5);
    EXPECT_FALSE(IsSeen("ValentinesPack2"));
    EXPECT_FALSE(Packs::Instance()->IsPackLive());
    KillAndReturn();
    EXPECT_EQ(ItemManager::Gems(), gems + 20);
    EXPECT_EQ(Bombs(), bombs + 3);
    EXPECT_EQ(Rainbows(), rainbows + 3);
}

TEST_F(VideoPacks, WhoHasPaidPaysForTheSeasonsPack) {
    Buy(Ids::GOLD_S);
    Packs::ThemeForTest() = ThemeCode::Valentines;
    GoToMap();
    EXPECT_TRUE(IsSeen("ValentinesPack2/Card/Buy"));
    EXPECT_FALSE(IsSeen("ValentinesPack2/Card/Videos"));
}

TEST_F(VideoPacks, TheShopsCoinsFollowThePriceOfAContinue) {
    ASSERT_TRUE(WaitFor([] { return ZibFire::IsReady(); }));
    EXPECT_EQ(StoreAdItem::GetCoinsToGive(), 80);
    for (const auto& [thousandths, coins] : {std::pair("400", 40), {"2000", 120}}) {
        app->Service<RemoteConfig>().Activate({{"continue_price_multi", thousandths}});
        EXPECT_EQ(StoreAdItem::GetCoinsToGive(), coins);
    }
}

/// What is asked before advertisements come, and what becomes of the answers.
class AdsRequest : public PurchaseTest {
protected:
    using Request = ShowAdsRequestUI;
    AdsRequest() {
        Reach(40);
        AdvManager::SetInterstitialClosedCount(3);
    }
    MapOffers::Offer& BeforeBreak() { return ShowAdPopup::Offers().beforeAdvertisement; }
};

TEST_F(AdsRequest, ComesOnceBeforeABreakAndLeadsToTheShop) {
    GoToMap();
    AdvManager::SetInterstitialClosedCount(2);
    EXPECT_FALSE(BeforeBreak().Exists());
    AdvManager::SetInterstitialClosedCount(3);
    ASSERT_TRUE(BeforeBreak().Exists());
    BeforeBreak().show();
    StepSeconds(1);
    EXPECT_EQ(AdvManager::InterstitialClosedCount(), 0);
    Tap("AdsRequestUI/Purchase");
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("ShopUI"));
    EXPECT_FALSE(IsSeen("AdsRequestUI"));
    AdvManager::SetInterstitialClosedCount(3);
    EXPECT_FALSE(BeforeBreak().Exists()) << "never again";
}

TEST_F(AdsRequest, ComesWhenTheWelcomePackWasRefusedAndOffersItAgain) {
    GoToMap();
    for (const bool isFirst : {true, false}) {
        BuyDialog::Instance()->BuyItem(Ids::WELCOME_PACK, "", "", false, "Test");
        StepSeconds(4);
        Tap("ZibDialog/CloseButton");
        StepSeconds(1);
        EXPECT_EQ(IsSeen("AdsRequestUI"), isFirst);
        if (!isFirst)
            break;
        Tap("AdsRequestUI/Purchase");
        StepSeconds(4);
        EXPECT_TRUE(IsSeen("ZibDialog/Buy"));
        Tap("ZibDialog/CloseButton");
        app->PassTime(TimeSpan::FromHours(1));
    }
}
