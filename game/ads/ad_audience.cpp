#include "game/ads/ad_audience.h"

#include "game/ads/ad_testers.h"
#include "game/economy/unlock_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/local_analytics.h"

#include <cstdint>

namespace orbrush {
namespace {

// Whom the makers take for somebody who will buy something, and what that changes.
const RemoteSwitch PREDICTED_BUY("predicted_buy", false);
enum class WillBuyStrategy { None = 0, NoAds = 1, ShowBuyPopup = 2 };
const RemoteChoice<WillBuyStrategy> WILL_BUY_STRATEGY("will_buy_strategy", 1);

const RemoteSwitch ENABLE_LOW_MEMORY_ADS("enable_low_memory_ads", false);

} // namespace

float AdAudience::GetPremimumFactor() {
    struct Row {
        int64_t spentHere; // more than that
        float known;       // or at least that
        float factor;
    };
    constexpr Row ROWS[] = {
        {9, 100, 1}, {INT64_MAX, 40, 0.9f}, {4, 25, 0.5f}, {0, 5, 0.2f}, {INT64_MAX, 1, 0.1f}};
    const int64_t spentHere = LocalAnalytics::GetDollarsInAppPurchase();
    for (const Row& row : ROWS)
        if (spentHere > row.spentHere || AdvManager::GlobalTierValue() >= row.known)
            return row.factor;
    return 0;
}

bool AdAudience::IsPremiumUser() {
    return GetPremimumFactor() >= 1 && !DisablePremiumFactor();
}

bool AdAudience::CanShowAds() {
    constexpr int LEVELS_FOR_A_BUYER = 250; // in which one who will probably buy something is left alone
    const bool willBuy = PREDICTED_BUY && WILL_BUY_STRATEGY.Has(WillBuyStrategy::NoAds) &&
                         UnlockManager::MaxLevelUnlocked() < LEVELS_FOR_A_BUYER;
    return !IsPremiumUser() && !LocalAnalytics::IsPaidUser() && !willBuy;
}

bool AdAudience::AreAdsDisabled() {
    constexpr float MAX_ADS_DISABLE_TIME = 300; // seconds
    return ENABLE_LOW_MEMORY_ADS && ZibLowMemoryTrigger::Instance()->IsLowMemory(MAX_ADS_DISABLE_TIME);
}

} // namespace orbrush
