#pragma once

#include "engine/base/date_time.h"
#include "engine/object/signal.h"
#include "game/ads/ad_network.h"
#include "platform/ads/ad_service.h"

#include <memory>
#include <string>

namespace orbrush {

/// Holds one advertisement of a kind that fills the screen, from its load to its end, and reports each step.
/// Only AdDirector loads and shows them.
class ScreenAds {
public:
    Signal<> OnAdLoaded, OnAdFailedToLoad;
    Signal<int> OnRewarded; // which showing; videos only, also long after the close
    Signal<AdNetwork> OnAdOpened, OnAdClosed, OnAdClicked, OnAdImpressionRecorded;
    Signal<AdNetwork, const std::string&> OnAdFailedToShow;
    /// In dollars, and how exactly that is known.
    Signal<AdNetwork, double, const std::string&> OnAdRevenuePaidEvent;

    bool isAdLoading = false, isAdShowing = false;
    std::string AdLoadingError;

    bool IsAdReady() const;
    void LoadAd();
    /// Tells the number of the showing; 0: there is none.
    int ShowAd(bool isForReward = false);
    void DestroyAd();

protected:
    struct Format {
        FullScreenAd::Kind kind;
        std::string type;              // in reports
        std::string title;             // in the log
        std::string (*unitId)();       // asked anew for each
        bool isDroppedWhenSeen = true; // a reward may still come
        double hours = 0;              // that it keeps; 0: for good
        bool tellsOfBlockers = true;
    };
    explicit ScreenAds(Format format) : format(std::move(format)) {}

private:
    void Loaded(const std::shared_ptr<FullScreenAd>& newAd);
    void FailedToLoad(const AdError& error);
    void Listen();
    void EndShow();
    AdNetwork Network() const;
    void Note(const std::string& what) const;
    void Ignore(const std::string& why) const;

    const Format format;
    int showings = 0;
    std::shared_ptr<FullScreenAd> ad;
    DateTime loadedAt; // by the device's clock
};

class RewardedVideoAds : public ScreenAds {
public:
    RewardedVideoAds();
    static RewardedVideoAds& Instance();
};

class InterstitialAds : public ScreenAds {
public:
    InterstitialAds();
    static InterstitialAds& Instance();
};

/// For the moment in which the game is opened. Nothing in the game shows one by itself.
class AppOpenAds : public ScreenAds {
public:
    AppOpenAds();
    static AppOpenAds& Instance();
};

} // namespace orbrush
