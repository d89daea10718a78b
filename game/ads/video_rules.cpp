#include "game/ads/video_rules.h"

#include "game/economy/unlock_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {

bool VideoRules::CanOfferEarly(int mostSpent) {
    return UnlockManager::MaxLevelUnlocked() >= UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL() &&
           LocalAnalytics::GetDollarsInAppPurchase() <= mostSpent && AdvManager::HasRewardedVideo();
}

bool VideoRules::CanOffer(int mostSpent) {
    return UnlockManager::MaxLevelUnlocked() > UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL() &&
           CanOfferEarly(mostSpent);
}

} // namespace orbrush
