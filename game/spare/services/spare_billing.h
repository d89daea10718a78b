#pragma once

#include "game/core/time/unbiased_time.h"
#include "game/services/billing_manager.h"

#include <algorithm>

namespace orbrush {

/// More of BillingManager.
struct SpareBilling {
    using Id = const std::string&;

    static bool IsIdPurchasedBefore(Id productId) {
        const auto& purchased = BillingManager::Instance()->PastTransactions().Purchased();
        return std::ranges::find(purchased, productId, &BillingTransaction::ProductId) != purchased.end();
    }
    static bool IsSubscriptionExpired(Id productId) {
        return BillingManager::Instance()->GetExpiryDateForSubscription(productId) != DateTime() &&
               !BillingManager::Instance()->IsSubscribedTo(productId);
    }
    static TimeSpan GetRemainingTimeForSubscription(Id productId) {
        const BillingManager& billing = *BillingManager::Instance();
        return billing.IsSubscribedTo(productId)
                   ? billing.GetExpiryDateForSubscription(productId) - ZibUnbiasedTime::UtcNow()
                   : TimeSpan();
    }
};

} // namespace orbrush
