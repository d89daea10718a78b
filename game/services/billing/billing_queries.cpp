/*
 * Answers questions about products, prices and subscriptions without starting or changing a
 * purchase. Tier and contents come from the Product table by the game's own id. For prices, open
 * orders and subscriptions the id is first turned into the store's SKU through ZibBillingSettings,
 * and then the store is asked. On Amazon a subscription is also looked for under its terms. What
 * isn't found comes back as an empty text, zero, none or a default date, so callers must be ready
 * for these.
 */
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"

#include <algorithm>
#include <cmath>

/// What BillingManager knows without buying anything.
namespace orbrush {

// --- Prices and contents

std::string BillingManager::GetPrice(Id productId) {
    const std::string sku = ZibBillingExtensions::Sku(productId);
    // Without a connection the answer is an empty text and just a warning. A missing price while
    // connected is logged as an error.
    if (!IsBillingConnected()) {
        ZibLog::Warn("Billing is not loaded. Asking price for : " + productId + "SKU : " + sku);
        return "";
    }
    const std::string price = Store().PriceOf(sku).text;
    if (price.empty())
        ZibLog::Error("No price found for : " + productId + "SKU : " + sku);
    return ZibStringLib::GetOwnPrice(ZibExtensions::ZibNormalize(price));
}

/// On Amazon the price stands at the subscription's terms.
std::string BillingManager::GetPriceForSubscription(Id productId) {
    const InAppProduct* product = ZibBillingSettings::Instance().GetProductById(productId);
    // The first term that has a price wins, in the order of the catalogue. If none has one, the
    // plan's own SKU is tried below.
    if (product && product->IsAmazonSubscription())
        for (const std::string& term : product->childSKUs)
            if (const std::string price = Store().PriceOf(term).text; !price.empty())
                return ZibStringLib::GetOwnPrice(ZibExtensions::ZibNormalize(price));
    return GetPrice(productId);
}

int BillingManager::GetTier(Id productId) {
    if (const Product* product = Product::Find(productId))
        return product->tier;
    ZibLog::Error("GetTier (code-bug): Invalid ProductId: " + productId);
    // Award adds this to the player's TierValue, so an unknown product adds nothing.
    return 0;
}

BillingManager::Currency BillingManager::GetOrigRewardNumber(Id productId) const {
    if (const Product* product = Product::Find(productId))
        return product->contents;
    ZibLog::Error("Unknown product id: " + productId);
    return {};
}

BillingManager::Currency BillingManager::GetRewardNumber(Id productId, bool excludeSale) const {
    Currency contents = GetOrigRewardNumber(productId);
    // The larger of today's sale and the promised bonus counts, not their sum: 1000 Gold with a
    // sale of 20 and a promise of 50 gives 1500. Award sets promisedBonus just while it gives, so
    // a giver that asks here gets what the buyer was promised. Nothing but Gold grows.
    if (!excludeSale)
        contents.Gold = int((1 + float(std::max(SaleBonus()(), promisedBonus)) / 100) * float(contents.Gold));
    return contents;
}

int BillingManager::GetDiscountPercentage(Id productId, bool excludeSale) const {
    if (!IsCoinPurchase(productId)) {
        ZibLog::Info("Unknown product id: " + productId);
        return 0;
    }
    const int plain = GetOrigRewardNumber(productId).Gold, now = GetRewardNumber(productId, excludeSale).Gold;
    // Rounding makes up for the fraction that GetRewardNumber cuts off: 150 Gold with 25 percent
    // more is 187, which is 24.67 percent, and 25 is returned.
    return int(std::nearbyint(float(now - plain) * 100 / float(plain)));
}

bool BillingManager::IsCoinPurchase(Id productId) {
    return std::ranges::find(Ids::COIN_PACKS, productId) != std::end(Ids::COIN_PACKS);
}

bool BillingManager::CanGivePackSale(Id pack) const {
    constexpr int TIMES = 3, AFTER_LEVEL = 10;
    // The level must be above AFTER_LEVEL, so 11 is the first that will do.
    return history->IsConsecutivelyPurchasedCoinPack(pack, TIMES) &&
           ZibFirebaseAnalytics::GetMaxLevel() > AFTER_LEVEL;
}

bool BillingManager::IsOnItsWay(Id productId) {
    const InAppProduct* product = ZibBillingSettings::Instance().GetProductById(productId);
    return product && std::ranges::any_of(Store().OpenOrders(), [&](const StoreOrder& order) {
               // IsKnownAs also accepts the terms on Amazon, so an open order for a term counts as
               // one for its plan.
               return product->IsKnownAs(order.sku);
           });
}

// --- Subscriptions

std::optional<StoreSubscription> BillingManager::SubscriptionTo(Id productId) const {
    const InAppProduct* product = ZibBillingSettings::Instance().GetProductById(productId);
    if (!product) {
        ZibLog::Warn("Product with SKU: " + productId + " not found.");
        return {};
    }
    std::optional<StoreSubscription> found = Store().SubscriptionTo(product->GetSku());
    if (product->IsAmazonSubscription())
        for (const std::string& term : product->childSKUs)
            found = found ? found : Store().SubscriptionTo(term);
    return found;
}

bool BillingManager::IsSubscribedTo(Id productId) const {
    const auto subscription = SubscriptionTo(productId);
    // The same clock that Init hands to the store, so both judge an expiry by the same time.
    return subscription && subscription->IsRunning(ZibUnbiasedTime::UtcNow());
}

bool BillingManager::IsSubscriptionCancelled(Id productId) const {
    const auto subscription = SubscriptionTo(productId);
    return subscription && subscription->cancelled;
}

DateTime BillingManager::GetPurchaseDateForSubscription(Id productId) const {
    const auto subscription = SubscriptionTo(productId);
    return subscription ? subscription->start : DateTime();
}

DateTime BillingManager::GetExpiryDateForSubscription(Id productId) const {
    const auto subscription = SubscriptionTo(productId);
    return subscription ? subscription->expiry : DateTime();
}

DateTime BillingManager::GetCancelDateForSubscription(Id productId) const {
    const auto subscription = SubscriptionTo(productId);
    // `cancelled` holds the date itself, if there is one. A subscription that wasn't cancelled
    // gives the same default date as none at all.
    return subscription && subscription->cancelled ? *subscription->cancelled : DateTime();
}

} // namespace orbrush
