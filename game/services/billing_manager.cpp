/*
 * Takes a purchase from the player's tap to the reward. Begin claims the one purchase that may be
 * under way, Order hands it to the store, and the answer arrives at PurchaseFinished or
 * PurchaseFinishedWithFail. A paid order is first written to the history; then Settle gives it,
 * reports it and lets the store close it. Should the game die in between, AwardKept settles at the
 * next start what is recorded but not given. The sale bonus goes along in the obscuredStore, first
 * under the product's id and then under the order's.
 */
#include "game/services/billing_manager.h"

#include "engine/motion/tween.h"
#include "engine/store/obscured_store.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/string_lib.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/app_version_reader.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {
namespace {

// The part of the price that isn't counted as income: Report makes 7 dollars of a price of 10.
constexpr double STORES_SHARE = 0.3;

std::string TransactionText(const ZibPurchaseEventArgs& purchase) {
    return purchase.TransactionId + " : " + purchase.ProductName;
}

} // namespace

// --- The store

void BillingManager::Init() {
    // Must exist before AwardKept, which reads it.
    history = std::make_unique<TransactionHistory>();
    Store().now = [] { return ZibUnbiasedTime::UtcNow(); };
    AwardKept();
    ForceInit();
}

bool BillingManager::IsBillingConnected() {
    // HasInstance comes first because this is static and can be asked when there is no manager.
    return HasInstance() && Store().IsInitialized();
}

void BillingManager::ForceInit() {
    Store().Initialize(ZibBillingSettings::Instance().GetAllProducts(),
                       [self = Ref<BillingManager>(this)](bool success) {
                           // The manager may be gone by the time the store answers.
                           if (self)
                               self->Connected(success);
                       });
}

void BillingManager::Connected(bool success) {
    const Ref<ZibReachability> network = ZibReachability::Instance();
    // Taken off before either outcome, so repeated failures don't pile up registrations and a
    // success leaves none behind.
    ZibReachability::InternetAvailable.Remove(this, &BillingManager::ForceInit);
    if (!success) {
        LastConnectionStatus = "BillingManager: Failure Billing connection ZibReachability.IsReachable=" +
                               TrueOrFalse(network->IsReachable());
        ZibLog::Warn(LastConnectionStatus);
        ZibFirebaseCrashlytics::SendLog(LastConnectionStatus);
        return ZibReachability::InternetAvailable.Add(this, &BillingManager::ForceInit);
    }
    LastConnectionStatus = "Success";
    ZibLog::Info("BillingManager: Billing Data Successfully Loaded");
    BillingLoaded();
    Store().Completed.Add(this, &BillingManager::PurchaseFinished);
    Store().Failed.Add(this, &BillingManager::PurchaseFinishedWithFail);
}

void BillingManager::AppIsQuiting() {
    Store().Completed.RemoveAllOf(this);
    Store().Failed.RemoveAllOf(this);
}

// --- Buying

/// The screen is covered for a moment only: should the store never answer, the player can go on.
bool BillingManager::Begin(Id productId, const std::string& source) {
    if (!IsBillingConnected()) {
        // Connects for a later try. This one is dropped, not queued.
        ForceInit();
        return false;
    }
    if (IsProcessing()) {
        ZibLog::Info("BillingManager is still processing and you are trying to buy item");
        ZibFirebaseCrashlytics::SendLog("BillingManager is still processing and trying to buy item, " +
                                        productId + ", " + source);
        Notices(State::StillPending);
        return false;
    }
    // These two do nothing more when bought again, so an order that is still open blocks a second.
    // Other products may be ordered again meanwhile.
    const bool isUselessTwice = productId == Ids::GOLDEN_PASS || productId == Ids::GOLDEN_SUBSCRIPTION;
    if (isUselessTwice && IsOnItsWay(productId)) {
        OnPurchasedFailed();
        Notices(State::Pending);
        return false;
    }
    currentProductId = productId;
    purchaseSource = source;
    // Written even when there is no sale: the 0 replaces a promise left by an earlier try that
    // came to nothing.
    App().obscuredStore->SetInt(PP_PROMISED_BONUS + productId, SaleBonus()());
    Notices(State::Waiting);
    waiting = Tween(this).After(RESET_PROCESSING_TIME, [] { Notices(State::NotWaiting); }).SetRealTime();
    // The first timer just uncovers the screen, this one gives up the purchase. An answer that
    // comes later is still handled by PurchaseFinished, but no longer as the expected one.
    patience = Tween(this).After(LONGEST_PURCHASE, [this] { EndProcessing(); }).SetRealTime();
    ZibLog::Info(GetObject().name + "Purchasing: " + productId);
    return true;
}

void BillingManager::EndProcessing() {
    waiting.Cancel();
    patience.Cancel();
    // purchaseSource is kept on purpose: PurchaseFinished calls this before Settle, and Report
    // still needs the source.
    currentProductId.clear();
    Notices(State::NotWaiting);
}

void BillingManager::Purchase(Id productId, const std::string& source) {
    if (Begin(productId, source))
        Order(ZibBillingExtensions::Sku(productId));
}

/// The store keeps its orders. What the player was promised must be known as long.
void BillingManager::Order(const std::string& sku) {
    App().obscuredStore->Secure();
    Store().Buy(sku);
}

/// On Amazon a subscription is bought by its term.
void BillingManager::PurchaseGoldenSubscription(const std::string& source) {
    const InAppProduct* plan = ZibBillingSettings::Instance().GetProductById(Ids::GOLDEN_SUBSCRIPTION);
    if (!plan || !plan->IsAmazonSubscription())
        return Purchase(Ids::GOLDEN_SUBSCRIPTION, source);
    // The list is checked before Begin, so a plan without terms doesn't start a purchase that
    // nothing would order. The first term in the catalogue is the one bought.
    if (!plan->childSKUs.empty() && Begin(Ids::GOLDEN_SUBSCRIPTION, source))
        Order(plan->childSKUs.front());
}

void BillingManager::PurchaseFinishedWithFail(Id sku, StoreFailure reason) {
    ZibLog::Info(GetObject().name + sku + " purchase Failed " + NameOf(reason));
    ZibFirebaseCrashlytics::SendLog("IAP Purchase Failed ," + sku + ", With reason " + NameOf(reason));
    // Has to come before EndProcessing, which clears currentProductId.
    ZibFirebaseAnalytics::SendPurchaseFailed(ZibBillingSettings::Instance().GetProductIdBySKU(sku),
                                             purchaseSource, currentProductId);
    EndProcessing();
    OnPurchasedFailed();
    Notices(reason == StoreFailure::NoNetwork ? State::NoNetwork : State::Failed);
}

void BillingManager::PurchaseFinished(const StoreOrder& order) {
    const std::string productId = ZibBillingSettings::Instance().GetProductIdBySKU(order.sku);
    if (productId.empty()) { // of a newer version, which will hear of it again
        ZibLog::Warn("The store tells of \"" + order.sku + "\", which isn't sold here; it waits");
        return;
    }
    // Worked out now because EndProcessing clears currentProductId, and the end of this method
    // asks again.
    const bool isExpected = productId == currentProductId; // else it is an older one
    if (isExpected)
        EndProcessing();
    if (!order.isPaid) {
        // Tied to the order at once, since another try at the same product would overwrite the
        // promise under the product's id. The history gets no entry until the order is paid.
        KeepPromise(order.id, productId);
        ZibFirebaseCrashlytics::SendLog("IAP Purchase Pending, " + productId + ", " + order.id);
        OnPurchasedFailed();
        return Notices(State::Pending);
    }
    // Orders without an id skip this check, or a single awarded one would make all later ones look
    // awarded.
    if (!order.id.empty() && history->AwardedTransactionContains(order.id)) {
        ZibLog::Info("Item already awarded: " + order.id); // stores tell twice, say after a kill
        Finish(order.id);
        return Notices(State::AlreadyAwarded);
    }
    ZibFirebaseCrashlytics::SendLog("IAP Purchase Finished, " + productId + ", " + order.id);
    // Both this and the history entry must precede Settle: Award looks for the promise under the
    // order's id, and AwardKept finds the purchase again if the game dies while giving.
    KeepPromise(order.id, productId);
    history->UpdatePurchasedTransactions(order.id, productId);
    Settle(GetZibPurchaseEventArgs({order.id, productId}));
    // Not before Settle, whose report names the source. An older order leaves it to the purchase
    // under way.
    if (isExpected)
        purchaseSource.clear();
}

/// The sale that the player saw belongs to this order from now on, whatever is bought or ends before it is
/// paid.
void BillingManager::KeepPromise(const std::string& orderId, Id productId) const {
    PreferenceStore& store = *App().obscuredStore;
    const std::string asked = PP_PROMISED_BONUS + productId, ordered = PP_PROMISED_BONUS + orderId;
    // An order can come here twice, first pending and then paid. With a promise of 50, the first
    // call moves the 50 to the order and deletes the product's key; a second move would replace it
    // with the value of a missing key.
    if (store.HasKey(ordered))
        return;
    // Grouped, so that the promise isn't lost between the two keys. Listeners to Ordered act
    // within the same group.
    store.Together([&] {
        store.SetInt(ordered, store.GetInt(asked));
        store.DeleteKey(asked);
        Ordered(productId, orderId);
    });
}

// --- Giving

/// What was paid for when the game was last killed.
void BillingManager::AwardKept() {
    // With returns a copy, so Settle may change the history during the loop.
    for (const BillingTransaction& paid : history->With(PurchaseStatus::PURCHASED))
        Settle(GetZibPurchaseEventArgs(paid));
}

void BillingManager::Settle(const ZibPurchaseEventArgs& purchase) {
    ZibLog::Warn("ZibBillingManager PurchaseFinished: " + TransactionText(purchase));
    OnPurchasedSuccess(purchase.LocalProductId);
    // Asked before Award, which marks this purchase as awarded and would make the answer false
    // each time.
    const bool isFirst = history->Awarded().empty();
    // The entry stays PURCHASED and the store isn't told that the order is done.
    if (!Award(purchase))
        return;
    ProductAwarded(purchase.LocalProductId);
    Report(purchase, isFirst);
    App().obscuredStore->RenewSecondCopy();
    Finish(purchase.TransactionId);
}

/// The store never tells of it again: by then neither a power cut nor a damaged file may take what was given.
void BillingManager::Finish(const std::string& orderId) {
    // If saving fails, the order stays open at the store. Should the store tell of it again,
    // PurchaseFinished sees that it was awarded and comes back here without giving twice.
    if (App().obscuredStore->Secure())
        Store().Finish(orderId);
}

bool BillingManager::Award(const ZibPurchaseEventArgs& purchase) {
    const std::string& productId = purchase.LocalProductId;
    const auto giver = News().givers.find(productId);
    // Three cases: with a giver it is given; a product in the table without a giver is kept for a
    // later start; one that is in neither is logged below and marked as awarded, so it doesn't
    // come back at each start.
    if (giver == News().givers.end() && Product::Find(productId)) {
        ZibLog::Error("Nobody gives \"" + productId + "\" yet; it is kept");
        return false;
    }
    const std::string promise = PP_PROMISED_BONUS + purchase.TransactionId;
    // GetRewardNumber reads this while the giver runs. It is set back to 0 afterwards, or the
    // bonus would show in the amounts of other products.
    promisedBonus = App().obscuredStore->GetInt(promise);
    // The reward and the AWARDED mark belong in one step. A reward saved without its mark would be
    // given again at the next start, and a mark without its reward would lose what was paid for.
    const auto give = [&] {
        if (giver != News().givers.end())
            giver->second(purchase);
        else
            ZibLog::Error("Unknown product id: [" + productId + "] Sku =" + purchase.ProductId);
        App().obscuredStore->DeleteKey(promise);
        history->UpdateAwardedTransactions(purchase.TransactionId);
        LocalAnalytics& player = *LocalAnalytics::Instance();
        player.LocalData.TierValue += GetTier(productId);
        player.LocalData.LastPurchasedDate = ZibUnbiasedTime::UtcNow();
        player.Store();
    };
    // What can't be given stays paid for, and the next start tries again.
    const bool isGiven =
        Guarded("giving " + productId, [&] { App().obscuredStore->TogetherOrNotAtAll(give); });
    promisedBonus = 0;
    if (isGiven)
        ZibLog::Warn(GetObject().name + "Awarded: " + productId);
    return isGiven;
}

void BillingManager::Report(const ZibPurchaseEventArgs& purchase, bool isFirst) const {
    if (AppVersionReader::IsBetaVersion())
        return;
    ZibFireAnalyticsManager::Instance()->SendUniqueGoal("PAID_USER");
    GoalManager::Instance()->IapPaid(
        {.transactionId = purchase.TransactionId,
         .productId = purchase.LocalProductId,
         .name = purchase.ProductName,
         .source = purchaseSource,
         .revenueShare = Store().PriceOf(purchase.ProductId).dollars * (1 - STORES_SHARE),
         .tier = GetTier(purchase.LocalProductId),
         .isFirst = isFirst});
}

// Needs no more than the two ids, so a fresh order and one kept from an earlier run take the same
// way. The levels are those at the time of giving, not of buying.
ZibPurchaseEventArgs BillingManager::GetZibPurchaseEventArgs(const BillingTransaction& transaction) const {
    ZibPurchaseEventArgs purchase;
    purchase.CurrentLevel = ZibFirebaseAnalytics::GetLevel();
    purchase.MaxLevel = ZibFirebaseAnalytics::GetMaxLevel();
    // LocalProductId is the game's own id, while ProductId is the store's SKU and stays unset if
    // the catalogue has no such product.
    purchase.ProductName = purchase.LocalProductId = transaction.ProductId;
    purchase.TransactionId = transaction.TransactionId;
    const InAppProduct* product = ZibBillingSettings::Instance().GetProductById(transaction.ProductId);
    if (!product)
        return purchase;
    purchase.ProductId = product->GetSku();
    if (ZibLibSetting::IsAmazon()) // which tells neither name nor price
        return purchase;
    const StorePrice price = Store().PriceOf(purchase.ProductId);
    purchase.Title = product->name;
    purchase.CurrencyCode = price.currency;
    purchase.Amount = price.amount;
    return purchase;
}

} // namespace orbrush
