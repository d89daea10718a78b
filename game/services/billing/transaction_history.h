#pragma once

#include "engine/reflect/describe.h"

#include <string>
#include <vector>

namespace orbrush {

/// PURCHASED: the money is paid, and the player is still to get what was bought. AWARDED: he has it, for
/// good.
enum class PurchaseStatus { NONE, PURCHASED, AWARDED };

struct BillingTransaction {
    std::string TransactionId, ProductId;
    PurchaseStatus Status = PurchaseStatus::NONE;

    static void Describe(Members& members);
};

/// What was bought on this device, the oldest first. It is in the store after each change.
class TransactionHistory {
public:
    static constexpr size_t MAX_SIZE = 1000; // then the oldest go
    static constexpr const char* PP_KEY = "TransactionHistory.Transactions";

    TransactionHistory();

    /// One that is known stays as it is.
    void UpdatePurchasedTransactions(const std::string& transactionId, const std::string& productId);
    void UpdateAwardedTransactions(const std::string& transactionId);

    const std::vector<BillingTransaction>& Purchased() const { return Transactions; } // all
    std::vector<BillingTransaction> With(PurchaseStatus status) const;
    std::vector<BillingTransaction> Awarded() const { return With(PurchaseStatus::AWARDED); }
    bool AwardedTransactionContains(const std::string& transactionId) const;
    /// The last so many purchases of coins were all that pack. One that is still to be awarded doesn't count.
    bool IsConsecutivelyPurchasedCoinPack(const std::string& productId, int times) const;

private:
    void SaveToPrefs() const;

    std::vector<BillingTransaction> Transactions;
};

} // namespace orbrush
