#pragma once

#include "game/economy/subscription_manager.h"
#include "game/services/config/fire_config.h"

namespace orbrush {

/// For a link that leads into the game and to its VIP offer.
struct VipLinks {
    static void ShowEventForDeepLinkUsers() {
        if (ZibFireConfig::ENABLE_SUBSCRIPTIONS && SubscriptionManager::Instance()->CanUserPurchaseToday())
            SubscriptionManager::ShowSubscriptionBuyPopUp("store");
    }
    /// What this device knows of the perks may go to the cloud, though nothing has come from there.
    static void EnableDataSyncing() { SubscriptionManager::Instance()->DataRetrievedFromServer({}); }
};

} // namespace orbrush
