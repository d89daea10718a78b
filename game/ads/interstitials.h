#pragma once

#include "engine/motion/tween.h"
#include "game/ads/ad_network.h"
#include "game/core/singleton.h"
#include "game/services/adv_manager.h"

namespace orbrush {

struct WonLevel;

/// Short breaks between levels, for who plays for long and has never paid. Never in a level that is played.
class Interstitials : public ZibSingleton<Interstitials> {
public:
    static constexpr const char* AD_SKIP_COUNTER = "AdvManager.AdSkipCounter";
    static constexpr float FIRST_AD_DELAY = 20;               // seconds that the game has run
    static constexpr float REWARDED_VIDEO_EXPECTED_GAP = 300; // since a video that the player wanted

    /// One that this player may see at such a moment. True: it was asked for.
    bool ShowAd(AdLocation location, float delay);
    bool CanShowAd(AdLocation location) const;
    /// Between all others, when the map has nothing else to show.
    void ShowOnMap();
    void ShowInterstitial(const AdPlacement& location, float delay); // whatever the moment

    void CacheInterstitial(float delay);
    bool HasInterstitial();

    int AdSkipCounter = 0; // wishes in a row that showed nothing

    void Init() override;
    void RefreshPause() override;

private:
    bool ShowInterstitialNow(AdPlacement location);
    bool ShallConvertToRewarded() const;
    float SecondsSinceLast() const;

    void Opened(AdNetwork network);
    void Closed(AdNetwork network);
    void FailedToShow(AdNetwork network, const std::string& error);
    void Paid(AdNetwork network, double revenue, const std::string& precision);
    void LowMemory();
    void LevelWon(const WonLevel&) { HasInterstitial(); } // one may be wanted soon

    AdPlacement interstitialLastLocation;
    double lastInterstitialShown = -100; // real time
    bool interstitialShown = false;      // the next one may be a video in its place
    TweenHandle cacheInterstitial;
};

} // namespace orbrush
