#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

/// Two pictures that play advertisements, for testers: without any service behind them they show what the
/// game does before, during and after one. Their buttons, and those of the testers' console, call what is
/// here.
class FakeTestAds final : public ZibSingleton<FakeTestAds> {
public:
    Ref<Object> InterstitialAds, rewardedAds;
    std::function<void()> onFail; // when a video is skipped

    bool IsInterstitialAdReady() const { return isInterstitialAdReady; }
    void SetInterstitialAdReady() { isInterstitialAdReady = true; }
    void ResetInterstitialAdReady() { isInterstitialAdReady = false; }
    void ShowInterstitialAds();
    void CloseInterstitialAds();

    bool IsRewardedAdReady() const { return isRewardedAdReady; }
    void SetRewardedAdReady() { isRewardedAdReady = true; }
    void ReSetRewardedAdReady() { isRewardedAdReady = false; }
    void ShowRewardedAds(); // the game stands still until one of the next two
    void CloseRewardedAds();
    void SkipRewardedAds();
    void CompleteRewardedAds(); // only takes the picture away

    void OnDisabled() override; // with the console
    static void Describe(Members& members);

private:
    bool isInterstitialAdReady = false, isRewardedAdReady = false;
};

} // namespace orbrush
