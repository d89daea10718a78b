#include "game/ads/fake_test_ads.h"

#include "game/ads/ad_director.h"

namespace orbrush {

namespace {
const ComponentName<FakeTestAds> FAKE_TEST_ADS("FakeTestAds");
} // namespace

void FakeTestAds::Describe(Members& m) {
    Component::Describe(m);
    m.Add("InterstitialAds", &FakeTestAds::InterstitialAds).Required();
    m.Add("rewardedAds", &FakeTestAds::rewardedAds).Required();
    m.Operation("ShowInterstitialAds", &FakeTestAds::ShowInterstitialAds);
    m.Operation("CloseInterstitialAds", &FakeTestAds::CloseInterstitialAds);
    m.Operation("ShowRewardedAds", &FakeTestAds::ShowRewardedAds);
    m.Operation("CloseRewardedAds", &FakeTestAds::CloseRewardedAds);
    m.Operation("SkipRewardedAds", &FakeTestAds::SkipRewardedAds);
    m.Operation("CompleteRewardedAds", &FakeTestAds::CompleteRewardedAds);
}

void FakeTestAds::ShowInterstitialAds() {
    InterstitialAds->SetActive(true);
}

void FakeTestAds::CloseInterstitialAds() {
    isInterstitialAdReady = false;
    InterstitialAds->SetActive(false);
}

void FakeTestAds::ShowRewardedAds() {
    AdDirector::Instance()->AdOpen();
    rewardedAds->SetActive(true);
}

void FakeTestAds::CloseRewardedAds() {
    isRewardedAdReady = false;
    AdDirector::Instance()->FakeAdClose();
    rewardedAds->SetActive(false);
}

/// The music goes on, too: nobody else would tell that the video is over.
void FakeTestAds::SkipRewardedAds() {
    isRewardedAdReady = false;
    AdDirector::Instance()->AdClosed();
    if (onFail)
        onFail();
    rewardedAds->SetActive(false);
}

void FakeTestAds::CompleteRewardedAds() {
    rewardedAds->SetActive(false);
}

/// The right may end in the middle of a video: nobody else would let the game go on.
void FakeTestAds::OnDisabled() {
    if (rewardedAds && rewardedAds->IsActive() && AdDirector::HasInstance())
        SkipRewardedAds();
    if (InterstitialAds)
        CloseInterstitialAds();
}

} // namespace orbrush
