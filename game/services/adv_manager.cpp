#include "game/services/adv_manager.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"

namespace orbrush {
namespace {

struct Door {
    Ref<IAdvManager> behind;
    float globalTierValue = 0;
    bool isAnyAdBlocker = false;
    std::string lastAdNetwork = "None";
};

Door& TheDoor() {
    return App().Service<Door>();
}

} // namespace

void AdvManager::Join(const Ref<IAdvManager>& manager) {
    TheDoor().behind = manager;
}

bool AdvManager::HasRewardedVideo() {
    return TheDoor().behind && TheDoor().behind->HasRewardedVideo();
}

VideoObstacle AdvManager::WhyNoVideo() {
    return TheDoor().behind ? TheDoor().behind->WhyNoVideo() : VideoObstacle::Loading;
}

void AdvManager::AskForConsent() {
    if (TheDoor().behind)
        TheDoor().behind->AskForConsent();
}

void AdvManager::ShowRewardedVideo(const AdPlacement& location, Action rewardPlayer, Action onRewardFail,
                                   Action keepReward, Question isStillWanted) {
    if (TheDoor().behind)
        TheDoor().behind->ShowRewardedVideo(location, std::move(rewardPlayer), std::move(onRewardFail),
                                            std::move(keepReward), std::move(isStillWanted));
    else if (onRewardFail)
        onRewardFail();
}

bool AdvManager::IsAdRequestInProgress() {
    return TheDoor().behind && TheDoor().behind->IsAdRequestInProgress();
}

bool AdvManager::CanShowAds() {
    return TheDoor().behind && TheDoor().behind->CanShowAds();
}

float& AdvManager::GlobalTierValue() {
    return TheDoor().globalTierValue;
}
std::string& AdvManager::LastAdNetwork() {
    return TheDoor().lastAdNetwork;
}
bool& AdvManager::IsAnyAdBlocker() {
    return TheDoor().isAnyAdBlocker;
}

int AdvManager::InterstitialClosedCount() {
    return App().obscuredStore->GetInt(INTERSTITIAL_CLOSED_COUNT);
}
void AdvManager::SetInterstitialClosedCount(int count) {
    App().obscuredStore->SetInt(INTERSTITIAL_CLOSED_COUNT, count);
}

bool AdvLocationManager::ShowAd(AdLocation location, float delay) {
    return TheDoor().behind && TheDoor().behind->ShowAd(location, delay);
}

} // namespace orbrush
