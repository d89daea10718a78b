#pragma once

#include "game/ads/ad_network.h"
#include "game/core/singleton.h"
#include "game/services/reports/revenue.h"
#include "platform/ads/banner_view.h"
#include "platform/ads/bottom_strip.h"

#include <memory>

namespace orbrush {

class LevelPlay;
struct WonLevel;

/// A strip below the levels, where the makers have switched it on and the player has never paid. The level
/// makes room for it from its first moment, so that nothing moves when it comes.
class BannerAds : public ZibSingleton<BannerAds> {
public:
    static bool CanShowBannerAd();
    bool IsAdReady() const { return isAdLoaded; }

    void Init() override;
    void OnDestroyed() override { DestroyAd(); }

private:
    void LevelBegins(LevelPlay& play);
    void LevelWon(const WonLevel&) { HideAd(); }
    void LoadAd();
    void ShowAd();
    void HideAd();
    void DestroyAd();
    void LeaveScene(int) { DestroyAd(); }
    void Bought(const std::string&) { DestroyAd(); }
    void LowMemory();
    void PageOpened();
    void PageClosed();
    AdNetwork Network() const;

    std::unique_ptr<BannerView> bannerView;
    bool isAdLoaded = false;
    bool isPageOpen = false; // to which a tap has led
};

/// Keeps the level's picture above the strip, for as long as it is there.
class BannerAdAdjustment final : public Component {
public:
    void OnEnabled() override { Adjust(BottomStrip::Part()); }
    void OnStep() override { Adjust(BottomStrip::Part()); }
    void OnDisabled() override { Adjust(0); }

private:
    static void Adjust(float strip);
};

/// The room below a level, with something in it until a banner lies there. Whoever pays in the level has it
/// back for the game.
class InGameBottomHUD final : public Component {
public:
    void OnEnabled() override;

private:
    void ResetHUD();
};

} // namespace orbrush
