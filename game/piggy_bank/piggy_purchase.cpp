#include "game/piggy_bank/piggy_purchase.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_animation.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/piggy_bank/piggy_reports.h"
#include "game/services/billing_manager.h"

#include <optional>

namespace orbrush {
namespace {

/// And the order's id: a payment may come days later, when a bank has closed and made room for another.
constexpr const char* PP_PROMISE = "PiggyPurchase.Promise.";
constexpr const char* ASKED = "Asked"; // in place of the id, until there is an order

/// What was in which banks when the player asked to buy them.
struct Promise {
    int Gold = 0, GoldBank = 0;
    int Event = 0;
    DateTime EventStart;

    /// A bank that holds less than was promised has been emptied meanwhile.
    bool IsOfThisGoldBank() const {
        const GoldPiggyBankManager& bank = *GoldPiggyBankManager::Instance();
        return GoldBank == GoldPiggyBankManager::BankNumber() && bank.CollectedCoin() >= Gold;
    }
    bool IsOfThisEvent() const {
        const PiggyBankManager& bank = *PiggyBankManager::Instance();
        return EventStart == bank.GetStartDate() && bank.GetCollectedCoins() >= Event;
    }
    static Promise Now() {
        const PiggyBankManager& event = *PiggyBankManager::Instance();
        return {GoldPiggyBankManager::Instance()->CollectedCoin(), GoldPiggyBankManager::BankNumber(),
                event.GetCollectedCoins(), event.GetStartDate()};
    }
    static void Describe(Members& m) {
        m.Add("Gold", &Promise::Gold);
        m.Add("GoldBank", &Promise::GoldBank);
        m.Add("Event", &Promise::Event);
        m.Add("EventStart", &Promise::EventStart);
    }
};

std::optional<Promise> Take(const std::string& whose) {
    const std::string key = PP_PROMISE + whose;
    const auto promise = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<Promise>>(key);
    App().obscuredStore->DeleteKey(key);
    return promise;
}

void Keep(const std::string& whose, const Promise& promise) {
    ZibJsonConvert::SerializeObscuredPrefs(PP_PROMISE + whose, promise);
}

/// Given, and not yet shown.
struct Sale {
    std::vector<GiftReward> coins;
};

void KeepWithOrder(const std::string& productId, const std::string& orderId) {
    if (productId == BillingManager::Ids::PIGGY_BANK)
        Keep(orderId, Take(ASKED).value_or(Promise::Now()));
}

/// The store keeps it in one step with the word that the purchase is settled. Banks that have followed those
/// that were bought stay as they are.
void Give(const ZibPurchaseEventArgs& purchase) {
    PiggyBankManager& event = *PiggyBankManager::Instance();
    GoldPiggyBankManager& gold = *GoldPiggyBankManager::Instance();
    const Promise promise = Take(purchase.TransactionId).value_or(Promise::Now());
    const bool isThisGold = promise.IsOfThisGoldBank(), isThisEvent = promise.IsOfThisEvent();
    const int eventCoins = isThisEvent ? event.GetCollectedCoins() : promise.Event,
              goldCoins = isThisGold ? gold.CollectedCoin() : promise.Gold;
    std::vector<GiftReward> coins;
    if (eventCoins > 0)
        coins.emplace_back(GiftType::GEMS, eventCoins, ReasonLabel::Purchased);
    if (goldCoins > 0)
        coins.emplace_back(GiftType::GEMS, goldCoins, ReasonLabel::GoldPiggyBank);
    PendingGifts::Keep(coins);
    App().Service<Sale>().coins = coins;
    if (event.IsModelActive() && isThisEvent)
        event.OnPiggyPurchaseSuccess();
    if (isThisGold)
        gold.OnPiggyPurchaseSuccess(goldCoins);
}

void Show(const std::string& productId) {
    if (productId != BillingManager::Ids::PIGGY_BANK)
        return;
    const std::vector<GiftReward> coins = std::exchange(App().Service<Sale>().coins, {});
    int count = 0;
    for (const GiftReward& gift : coins)
        count += gift.quantity;
    SendDoublePiggyBankPurchaseHit("Purchased", count);
    PiggyAnimation::HandOut(coins);
}

} // namespace

void PiggyPurchase::Join() {
    BillingManager::GiveBy(BillingManager::Ids::PIGGY_BANK, Give);
    BillingManager::ProductAwarded.Add(Show);
    BillingManager::Ordered.Add(KeepWithOrder);
}

std::string PiggyPurchase::Price() {
    return BillingManager::IsBillingConnected() ? BillingManager::GetPrice(BillingManager::Ids::PIGGY_BANK)
                                                : "";
}

void PiggyPurchase::Begin() {
    if (BuyDialog::Instance()->ShowEnableBilling(false) || !BillingManager::IsBillingConnected())
        return;
    if (BillingManager::Instance()->IsProcessing())
        return;
    Keep(ASKED, Promise::Now()); // in place of what was asked before, and never ordered
    BillingManager::Instance()->Purchase(BillingManager::Ids::PIGGY_BANK, "Piggy Bank Purchase");
}

} // namespace orbrush
