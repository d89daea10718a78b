#pragma once

#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/services/billing/product.h"
#include "game/services/billing/product_ids.h"
#include "game/services/billing/transaction_history.h"
#include "platform/store/app_store.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace orbrush {

enum class ZibProductType { Consumable, NonConsumable, Subscription };

/// A purchase that is paid for, as those see it who give what was bought.
struct ZibPurchaseEventArgs {
    int CurrentLevel = 0; // that is played, or the highest one
    int MaxLevel = 0;
    std::string Title;                       // for the makers' reports
    std::string ProductId;                   // the store's name for the product
    std::string ProductName, LocalProductId; // the game's own, see ProductIds
    std::string CurrencyCode;
    std::string TransactionId;
    double Amount = 0;
    ZibProductType PurchasedProductType = ZibProductType::Consumable; // whatever it is
};

/// To join: the economy, with something that is bought with money, and stands in settings/AppConfig.json.
/// The door between the game and the store. Whoever sells something calls
///
///     if (!BuyDialog::Instance()->ShowEnableBilling(false))
///         BillingManager::Instance()->Purchase(BillingManager::Ids::GOLD_S, "Shop");
///
/// and whoever owns what is in a product gives it, once and for all. What they put into the obscured store is
/// saved in one step with the word that the purchase is awarded, so a kill can neither lose it nor give it
/// twice:
///
///     BillingManager::GiveBy(PREMIUM_SPIN, [](auto&) { Wallet().AddSpin(1, false); });
///
/// What can be given only on a certain screen is kept by its owner until then: a payment may come a day
/// later. What nobody gives yet stays paid for, and is given when its owner has come with a newer version.
class BillingManager : public ZibSingleton<BillingManager> {
public:
    using Ids = ProductIds;
    using Currency = ProductContents;
    using Id = const std::string&;
    static constexpr float RESET_PROCESSING_TIME = 5;  // seconds for which a purchase covers the screen
    static constexpr float LONGEST_PURCHASE = 10 * 60; // then the store has forgotten it

    // --- The store
    static bool IsBillingConnected();
    /// Tries again to reach it.
    void ForceInit();
    std::string LastConnectionStatus;
    static constexpr Notice<> BillingLoaded;

    // --- Buying. The source tells the makers where in the game.
    void Purchase(Id productId, const std::string& source);
    void PurchaseGoldenSubscription(const std::string& source);
    bool IsProcessing() const { return !currentProductId.empty(); }
    /// Ordered, but still to be paid or given.
    static bool IsOnItsWay(Id productId);

    /// The product's id and the order's, before anything is paid or given: what was promised to who asked
    /// last belongs to this order from now on. What is put into the obscured store is saved with the order.
    static constexpr Notice<Id, Id> Ordered;
    // The product's id: it is paid for; and then, what it holds is the player's.
    static constexpr Notice<Id> OnPurchasedSuccess;
    static constexpr Notice<Id> ProductAwarded;
    /// Nothing was bought, or not yet.
    static constexpr Notice<> OnPurchasedFailed;
    /// What the player should be told, for whoever has a screen.
    enum class State { Waiting, NotWaiting, Failed, NoNetwork, Pending, StillPending, AlreadyAwarded };
    static constexpr Notice<State> Notices;

    // --- Giving
    using Giver = std::function<void(const ZibPurchaseEventArgs&)>;
    static void GiveBy(Id productId, Giver giver) { News().givers[productId] = std::move(giver); }

    // --- Prices and contents
    static std::string GetPrice(Id productId); // empty when there is none
    static std::string GetPriceForSubscription(Id productId);
    static int GetTier(Id productId);
    int GetBaseGems(Id productId) const { return GetTier(productId) * GEMS_A_DOLLAR; }
    Currency GetOrigRewardNumber(Id productId) const;
    Currency GetRewardNumber(Id productId, bool excludeSale) const; // with the bonus of a running sale
    int GetDiscountPercentage(Id productId, bool excludeSale) const;
    static int GetMinimumPiggyCoinToBreak() { return GetTier(Ids::PIGGY_BANK) * GEMS_A_DOLLAR; }
    static int GetMaximumPiggyCoinToBreak() { return 2 * GetMinimumPiggyCoinToBreak(); }
    /// Who has sales says how many percent more coins there are now.
    static std::function<int()>& SaleBonus() { return News().saleBonus; }

    // --- What was bought before
    const TransactionHistory& PastTransactions() const { return *history; }
    static bool IsCoinPurchase(Id productId);
    /// Who always buys the same pack of coins gets boosters with the next larger one.
    bool CanGiveSmallPackSale() const { return CanGivePackSale(Ids::GOLD_S); }
    bool CanGiveMediumPackSale() const { return CanGivePackSale(Ids::GOLD_M); }

    // --- Subscriptions, as the store knows them
    bool IsSubscribedTo(Id productId) const;
    bool IsSubscriptionCancelled(Id productId) const;
    DateTime GetPurchaseDateForSubscription(Id productId) const;
    DateTime GetExpiryDateForSubscription(Id productId) const;
    DateTime GetCancelDateForSubscription(Id productId) const;

    void Init() override;
    void AppIsQuiting() override;

private:
    static constexpr int GEMS_A_DOLLAR = 50;
    /// And the product while the store asks, then the order: payments may come late, and in any sequence.
    static constexpr const char* PP_PROMISED_BONUS = "BillingManager.PromisedBonus.";
    struct Announcements {
        std::map<std::string, Giver> givers;
        std::function<int()> saleBonus = [] { return 0; };
    };
    static Announcements& News() { return App().Service<Announcements>(); }
    static AppStore& Store() { return App().Service<AppStore>(); }

    void Connected(bool success);
    bool Begin(Id productId, const std::string& source);
    static void Order(const std::string& sku);
    static void Finish(const std::string& orderId);
    void EndProcessing();
    void PurchaseFinished(const StoreOrder& order);
    void KeepPromise(const std::string& orderId, Id productId) const;
    void PurchaseFinishedWithFail(Id sku, StoreFailure reason);
    void AwardKept();
    void Settle(const ZibPurchaseEventArgs& purchase);
    bool Award(const ZibPurchaseEventArgs& purchase);
    void Report(const ZibPurchaseEventArgs& purchase, bool isFirst) const;
    ZibPurchaseEventArgs GetZibPurchaseEventArgs(const BillingTransaction& transaction) const;
    bool CanGivePackSale(Id pack) const;
    std::optional<StoreSubscription> SubscriptionTo(Id productId) const;

    std::unique_ptr<TransactionHistory> history;
    std::string currentProductId, purchaseSource; // of the purchase under way
    int promisedBonus = 0; // of the purchase that is given just now: a sale may end before a payment comes
    TweenHandle waiting, patience;
};

} // namespace orbrush
