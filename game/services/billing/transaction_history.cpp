/*
 * Keeps the list of purchases in the obscured prefs and takes each from PURCHASED to AWARDED.
 * BillingManager adds an entry before it gives anything and marks it afterwards, so an entry that
 * is still PURCHASED at the next start shows what is owed. New entries go to the end, and both the
 * trimming and the question about coin packs rely on that order.
 */
#include "game/services/billing/transaction_history.h"

#include "game/core/store/json_convert.h"
#include "game/services/billing_manager.h"

#include <algorithm>
#include <ranges>

namespace orbrush {

void BillingTransaction::Describe(Members& m) {
    m.Add("TransactionId", &BillingTransaction::TransactionId);
    m.Add("ProductId", &BillingTransaction::ProductId);
    m.Add("PurchaseStatus", &BillingTransaction::Status);
}

TransactionHistory::TransactionHistory()
    : Transactions(ZibJsonConvert::DeserializeObscuredPrefs<std::vector<BillingTransaction>>(PP_KEY)) {}

void TransactionHistory::SaveToPrefs() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, Transactions);
}

void TransactionHistory::UpdatePurchasedTransactions(const std::string& transactionId,
                                                     const std::string& productId) {
    constexpr size_t GO_TOGETHER = 5;
    const bool isKnown = std::ranges::find(Transactions, transactionId, &BillingTransaction::TransactionId) !=
                         Transactions.end();
    // An empty id can't tell two purchases apart, so such a purchase is added each time.
    if (isKnown && !transactionId.empty())
        return;
    // The check comes before the new entry, so the list can reach 1001. The next purchase then
    // drops 5 and adds 1, which leaves 997.
    if (Transactions.size() > MAX_SIZE)
        Transactions.erase(Transactions.begin(), Transactions.begin() + GO_TOGETHER);
    Transactions.push_back({transactionId, productId, PurchaseStatus::PURCHASED});
    SaveToPrefs();
}

void TransactionHistory::UpdateAwardedTransactions(const std::string& transactionId) {
    const auto found = std::ranges::find_if(Transactions, [&](const BillingTransaction& each) {
        // Skipping the awarded ones matters for empty ids, which several entries may share: each
        // call then marks the oldest that is still open.
        return each.TransactionId == transactionId && each.Status != PurchaseStatus::AWARDED;
    });
    if (found == Transactions.end())
        return;
    found->Status = PurchaseStatus::AWARDED;
    SaveToPrefs();
}

std::vector<BillingTransaction> TransactionHistory::With(PurchaseStatus status) const {
    std::vector<BillingTransaction> found;
    std::ranges::copy_if(Transactions, std::back_inserter(found),
                         [&](const BillingTransaction& each) { return each.Status == status; });
    return found;
}

bool TransactionHistory::AwardedTransactionContains(const std::string& transactionId) const {
    return std::ranges::any_of(Transactions, [&](const BillingTransaction& each) {
        return each.TransactionId == transactionId && each.Status == PurchaseStatus::AWARDED;
    });
}

bool TransactionHistory::IsConsecutivelyPurchasedCoinPack(const std::string& productId, int times) const {
    // Goes from the newest back. With `times` 3, three awarded purchases of the pack give true
    // even with a bundle between them, another coin pack among them gives false, and so do just
    // two in all.
    for (const BillingTransaction& each : Awarded() | std::views::reverse) {
        if (!BillingManager::IsCoinPurchase(each.ProductId))
            continue;
        if (each.ProductId != productId)
            return false;
        if (--times <= 0)
            return true;
    }
    return false;
}

} // namespace orbrush
