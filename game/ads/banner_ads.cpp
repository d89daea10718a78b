#include "game/ads/banner_ads.h"

#include "engine/draw/camera.h"
#include "game/ads/ad_audience.h"
#include "game/ads/ad_director.h"
#include "game/ads/ad_reports.h"
#include "game/ads/ad_switches.h"
#include "game/ads/ads_settings.h"
#include "game/ads/ump_manager.h"
#include "game/board/level_play.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/constants.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_names.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/popup/zib_loading.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {
const ComponentName<BannerAdAdjustment> BANNER_AD_ADJUSTMENT("BannerAdAdjustment");
const ComponentName<InGameBottomHUD> IN_GAME_BOTTOM_HUD("InGameBottomHUD");
constexpr const char* BANNER = Constants::Analytics::Ads::BANNER;
using Reports = AdReports;
} // namespace

bool BannerAds::CanShowBannerAd() {
    return ENABLE_GAME_BANNER_ADS && Constants::Levels::IsGame() && !LocalAnalytics::IsPaidUser() &&
           UnlockManager::MaxLevelUnlocked() >= UnlockManager::BANNER_AD() &&
           !UnlockManager::Instance()->IsBallTutorialLevel() && !AdAudience::AreAdsDisabled() &&
           UMPManager::CanRequestAds() && !AdvManager::IsAnyAdBlocker();
}

void BannerAds::Init() {
    LevelNews::Begins.Add(this, &BannerAds::LevelBegins);
    LevelNews::WinShown.Add(this, &BannerAds::LevelWon);
    BillingManager::OnPurchasedSuccess.Add(this, &BannerAds::Bought);
    ZibLowMemoryTrigger::Instance()->OnLowMemoryEvent.Add(this, &BannerAds::LowMemory);
}

void BannerAds::LevelBegins(LevelPlay&) {
    if (!CanShowBannerAd())
        return;
    App().templates.Make("ads/BannerFiller");
    if (ZibLoading::HasInstance())
        ZibLoading::Instance()->onSceneChangeRequested.Add(this, &BannerAds::LeaveScene);
    LoadAd();
}

AdNetwork BannerAds::Network() const {
    return GetAdNetwork(bannerView ? bannerView->adapter : "");
}

void BannerAds::LoadAd() {
    DestroyAd();
    Reports::SendAdLoading(BANNER);
    bannerView = std::make_unique<BannerView>(ZibGoogleMobileAdsSettings::Instance().GetBannerID());
    bannerView->loaded.Add([this] {
        isAdLoaded = true;
        Reports::SendAdLoaded(BANNER, NameOf(Network()));
        CanShowBannerAd() ? ShowAd() : DestroyAd();
    });
    bannerView->failed.Add(
        [this](const AdError& error) { Reports::SendAdLoadError(BANNER, NameOf(Network()), error.message); });
    bannerView->clicked.Add([this] {
        AdDirector::Instance()->Prepare();
        Reports::SendAdClicked(BANNER, NameOf(Network()));
    });
    bannerView->opened.Add(this, &BannerAds::PageOpened);
    bannerView->closed.Add([this] { Delay(0, [this] { PageClosed(); }); });
    bannerView->paid.Add([this](const AdValue& value) {
        GoalManager::Instance()->AdPaid({AdFormat::Banner,
                                         NameOf(Network()),
                                         {"Game"},
                                         double(value.micros) / 1e6,
                                         NameOfPrecision(value)});
    });
    bannerView->Load();
}

void BannerAds::ShowAd() {
    Reports::SendAdShow(BANNER, NameOf(Network()));
    bannerView->Show();
}

void BannerAds::HideAd() {
    if (bannerView)
        bannerView->Hide();
}

void BannerAds::DestroyAd() {
    bannerView = nullptr;
    isAdLoaded = false;
    if (std::exchange(isPageOpen, false) && AdDirector::HasInstance())
        AdDirector::Instance()->AdClosed();
}

void BannerAds::LowMemory() {
    if (AdAudience::AreAdsDisabled() && !isPageOpen)
        DestroyAd();
}

// --- A tap on it leads away from the level, which stands still meanwhile

void BannerAds::PageOpened() {
    isPageOpen = true;
    AdDirector::Instance()->AdOpen();
    Reports::SendAdOpened(BANNER, NameOf(Network()));
}

/// Who has seen it needs it no longer.
void BannerAds::PageClosed() {
    Reports::SendAdClosed(BANNER, NameOf(Network()));
    DestroyAd();
}

/// The bars beside the picture of odd windows may leave enough room already.
void BannerAdAdjustment::Adjust(float strip) {
    const Ref<Camera> main = Camera::Main();
    if (!main || !ViewPortRectManager::HasInstance())
        return;
    const ViewPortRectManager& bars = *ViewPortRectManager::Instance();
    Rect view = bars.needAdjustment ? Rect{bars.position->x, bars.position->y, bars.size->x, bars.size->y}
                                    : Rect{0, 0, 1, 1};
    const float top = view.y + view.height;
    view.y = std::max(view.y, strip);
    view.height = top - view.y;
    main->viewport = view;
}

void InGameBottomHUD::OnEnabled() {
    BillingManager::ProductAwarded.Add(this, [this](const std::string&) { ResetHUD(); });
    GameplayController::onGameContinue.Add(this, &InGameBottomHUD::ResetHUD);
}

void InGameBottomHUD::ResetHUD() {
    if (!BannerAds::CanShowBannerAd())
        GetObject().Destroy();
}

} // namespace orbrush
