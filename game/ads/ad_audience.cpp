#include "game/ads/ad_audience.h"

#include "game/core/testers/enhanced_debug_tool.h"
#include "game/economy/unlock_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/local_analytics.h"

#include <cstdint>

namespace orbrush {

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
    return GetPremimumFactor() >= 1 && !EnhancedDebugTool::Now().DisablePremiumFactor;
}

bool AdAudience::CanShowAds() {
    constexpr int LEVELS_FOR_A_BUYER = 250; // in which one who will probably buy something is left alone
    const bool willBuy = ZibFireConfig::PREDICTED_BUY &&
                         ZibFireConfig::WILL_BUY_STRATEGY.Has(ZibFireConfig::WillBuyStrategy::NoAds) &&
                         UnlockManager::MaxLevelUnlocked() < LEVELS_FOR_A_BUYER;
    return !IsPremiumUser() && !LocalAnalytics::IsPaidUser() && !willBuy;
}

bool AdAudience::AreAdsDisabled() {
    constexpr float MAX_ADS_DISABLE_TIME = 300; // seconds
    return ZibFireConfig::ENABLE_LOW_MEMORY_ADS &&
           ZibLowMemoryTrigger::Instance()->IsLowMemory(MAX_ADS_DISABLE_TIME);
}

} // namespace orbrush
