#include "game/ads/screen_ads.h"

#include "engine/app/application.h"
#include "game/ads/ad_director.h"
#include "game/ads/ad_reports.h"
#include "game/ads/ads_settings.h"
#include "game/core/log.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using Reports = AdReports;

/// State changes at once; listeners and reports have their turn after whatever the game is about.
void Later(std::function<void()> tell) {
    AdDirector::Instance()->Delay(0, std::move(tell));
}

} // namespace

RewardedVideoAds::RewardedVideoAds()
    : ScreenAds({.kind = FullScreenAd::Kind::Video,
                 .type = Constants::Analytics::Ads::VIDEO,
                 .title = "Rewarded Video Ads",
                 .unitId = [] { return ZibGoogleMobileAdsSettings::Instance().GetRewardedVideoID(); },
                 .isDroppedWhenSeen = false}) {}

InterstitialAds::InterstitialAds()
    : ScreenAds({.kind = FullScreenAd::Kind::Interstitial,
                 .type = Constants::Analytics::Ads::INTERSTITIAL,
                 .title = "Interstitial Ads",
                 .unitId = [] { return ZibGoogleMobileAdsSettings::Instance().GetInterstitialID(); }}) {}

AppOpenAds::AppOpenAds()
    : ScreenAds({.kind = FullScreenAd::Kind::AppOpen,
                 .type = "App_Open_Ad",
                 .title = "App Open Ads",
                 .unitId = [] { return ZibGoogleMobileAdsSettings::Instance().GetAppOpenAdID(); },
                 .hours = 4,
                 .tellsOfBlockers = false}) {}

RewardedVideoAds& RewardedVideoAds::Instance() {
    return App().Service<RewardedVideoAds>();
}
InterstitialAds& InterstitialAds::Instance() {
    return App().Service<InterstitialAds>();
}
AppOpenAds& AppOpenAds::Instance() {
    return App().Service<AppOpenAds>();
}

bool ScreenAds::IsAdReady() const {
    return ad && ad->CanShow() &&
           (format.hours == 0 || (App().DeviceTime() - loadedAt).TotalHours() < format.hours);
}

AdNetwork ScreenAds::Network() const {
    return GetAdNetwork(ad ? ad->adapter : "");
}

void ScreenAds::Note(const std::string& what) const {
    ZibLog::Info("[" + format.title + "] " + NameOf(Network()) + " " + what);
}

void ScreenAds::Ignore(const std::string& why) const {
    ZibLog::Warn("[" + format.title + "] " + why + ". Call ignored");
}

void ScreenAds::LoadAd() {
    if (IsAdReady())
        return Ignore("LoadAd: an ad is already loaded");
    DestroyAd();
    Reports::SendAdLoading(format.type);
    isAdLoading = true;
    App().Service<AdService>().Load(
        format.kind, format.unitId(),
        [this](const std::shared_ptr<FullScreenAd>& newAd, const std::optional<AdError>& error) {
            isAdLoading = false;
            if (error || !newAd)
                FailedToLoad(error.value_or(AdError{-1, "Ad is null"}));
            else
                Loaded(newAd);
        });
}

void ScreenAds::Loaded(const std::shared_ptr<FullScreenAd>& newAd) {
    DestroyAd();
    ad = newAd;
    loadedAt = App().DeviceTime();
    AdLoadingError.clear();
    Listen();
    Note("is loaded");
    Later([this, network = Network()] {
        OnAdLoaded();
        Reports::SendAdLoaded(format.type, NameOf(network));
    });
}

void ScreenAds::FailedToLoad(const AdError& error) {
    AdLoadingError = error.message;
    if (format.tellsOfBlockers && error.code == AdError::BLOCKED) {
        AdLoadingError = "[AdBlocker]" + AdLoadingError;
        AdvManager::IsAnyAdBlocker() = true;
    }
    Note("can't be loaded: " + AdLoadingError);
    Later([this, network = Network()] {
        OnAdFailedToLoad();
        Reports::SendAdLoadError(format.type, NameOf(network), AdLoadingError);
    });
}

int ScreenAds::ShowAd(bool isForReward) {
    if (isAdShowing || !IsAdReady()) {
        Ignore(isAdShowing ? "ShowAd should not be called if ad is already showing"
                           : "ShowAd should be called only after ad is loaded");
        return 0;
    }
    Reports::SendAdShow(format.type, NameOf(Network()));
    ad->isForReward = isForReward;
    const int showing = ++showings;
    // What the player has earned counts also when the next one is there already.
    ad->rewarded.Add([=, this] { Later([=, this] { OnRewarded(showing); }); });
    FullScreenAd::Show(ad);
    return showing;
}

void ScreenAds::DestroyAd() {
    isAdShowing = false;
    ad = nullptr; // one that is still on the screen finds nobody listening
}

void ScreenAds::EndShow() {
    isAdShowing = false;
    if (format.isDroppedWhenSeen)
        DestroyAd();
}

/// Each listener belongs to one advertisement: what a dropped one still tells is no news.
void ScreenAds::Listen() {
    const AdNetwork network = Network();
    const std::weak_ptr<FullScreenAd> weak = ad;
    const auto isMine = [this, weak] { return ad && ad == weak.lock(); };
    ad->opened.Add([=, this] {
        if (!isMine())
            return;
        isAdShowing = true;
        Note("is open");
        Later([=, this] {
            OnAdOpened(network);
            Reports::SendAdOpened(format.type, NameOf(network));
        });
    });
    ad->closed.Add([=, this] {
        if (!isMine())
            return;
        Note("is closed");
        EndShow();
        Later([=, this] {
            OnAdClosed(network);
            Reports::SendAdClosed(format.type, NameOf(network));
        });
    });
    ad->failed.Add([=, this](const AdError& error) {
        if (!isMine())
            return;
        Note("can't be shown: " + error.message);
        EndShow();
        Later([=, this, message = "[" + NameOf(network) + "]" + error.message] {
            OnAdFailedToShow(network, message);
            Reports::SendAdViewErrorHit(format.type, NameOf(network), message);
        });
    });
    ad->impression.Add([=, this] { Later([=, this] { OnAdImpressionRecorded(network); }); });
    ad->clicked.Add([=, this] {
        Later([=, this] {
            OnAdClicked(network);
            Reports::SendAdClicked(format.type, NameOf(network));
        });
    });
    ad->paid.Add([=, this](const AdValue& value) {
        Later([=, this, revenue = RevenueOf(value)] {
            OnAdRevenuePaidEvent(network, revenue, NameOfPrecision(value));
        });
    });
}

} // namespace orbrush
