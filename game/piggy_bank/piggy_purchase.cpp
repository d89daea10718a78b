#include "game/piggy_bank/piggy_purchase.h"

#include "game/core/store/json_convert.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/pending_gifts.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_animation.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_PROMISES = "PiggyPurchase.Promises";

/// What was in the banks when the player asked to buy them.
struct Promise {
    int Gold = 0, Event = 0;
    static void Describe(Members& m) {
        m.Add("Gold", &Promise::Gold);
        m.Add("Event", &Promise::Event);
    }
};

std::vector<Promise> Promises() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<Promise>>(PP_PROMISES);
}

void Store(const std::vector<Promise>& promises) {
    ZibJsonConvert::SerializeObscuredPrefs(PP_PROMISES, promises);
}

struct Sale {
    bool isAsked = false;          // the store has not answered yet
    std::vector<GiftReward> coins; // given, and not yet shown
};
Sale& Now() {
    return App().Service<Sale>();
}

/// A payment may come days later, when the bank has closed and made room for another.
Promise TakeOldestPromise() {
    std::vector<Promise> promises = Promises();
    if (promises.empty())
        return {};
    const Promise oldest = promises.front();
    promises.erase(promises.begin());
    Store(promises);
    return oldest;
}

void HearAnswer(BillingManager::Notice notice) {
    using Notice = BillingManager::Notice;
    if ((notice != Notice::Failed && notice != Notice::Pending) || !std::exchange(Now().isAsked, false))
        return;
    std::vector<Promise> promises = Promises();
    if (notice == Notice::Failed && !promises.empty()) {
        promises.pop_back();
        Store(promises);
    }
}

/// The store keeps it in one step with the word that the purchase is settled.
void Give(const ZibPurchaseEventArgs&) {
    PiggyBankManager& event = *PiggyBankManager::Instance();
    GoldPiggyBankManager& gold = *GoldPiggyBankManager::Instance();
    const Promise promise = TakeOldestPromise();
    const int eventCoins = std::max(promise.Event, event.GetCollectedCoins()),
              goldCoins = std::max(promise.Gold, gold.CollectedCoin());
    Now().isAsked = false;
    std::vector<GiftReward> coins;
    if (eventCoins > 0)
        coins.emplace_back(GiftType::GEMS, eventCoins, ReasonLabel::Purchased);
    if (goldCoins > 0)
        coins.emplace_back(GiftType::GEMS, goldCoins, ReasonLabel::GoldPiggyBank);
    PendingGifts::Keep(coins);
    Now().coins = coins;
    if (event.IsModelActive())
        event.OnPiggyPurchaseSuccess();
    gold.OnPiggyPurchaseSuccess(goldCoins);
}

void Show(const std::string& productId) {
    if (productId != BillingManager::Ids::PIGGY_BANK)
        return;
    const std::vector<GiftReward> coins = std::exchange(Now().coins, {});
    int count = 0;
    for (const GiftReward& gift : coins)
        count += gift.quantity;
    ZibFirebaseAnalytics::SendDoublePiggyBankPurchaseHit("Purchased", count);
    PiggyAnimation::HandOut(coins);
}

} // namespace

void PiggyPurchase::Join() {
    BillingManager::GiveBy(BillingManager::Ids::PIGGY_BANK, Give);
    BillingManager::ProductAwarded().Add(Show);
    BillingManager::Notices().Add(HearAnswer);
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
    std::vector<Promise> promises = Promises();
    promises.push_back({GoldPiggyBankManager::Instance()->CollectedCoin(),
                        PiggyBankManager::Instance()->GetCollectedCoins()});
    Store(promises);
    Now().isAsked = true;
    BillingManager::Instance()->Purchase(BillingManager::Ids::PIGGY_BANK, "Piggy Bank Purchase");
}

} // namespace orbrush
