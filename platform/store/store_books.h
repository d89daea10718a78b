#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// Something that was ordered in the store.
struct StoreOrder {
    std::string id; // no two have the same
    std::string sku;
    DateTime ordered;
    DateTime settles;        // when the payment comes; until then it is pending
    bool isPaid = false;     // the money is there
    bool isFinished = false; // the game has it, and needs no further report

    static void Describe(Members& members);
};

/// What is paid for again and again, until it is cancelled.
struct StoreSubscription {
    DateTime start, expiry;
    std::optional<DateTime> cancelled;

    bool IsRunning(DateTime now) const { return now < expiry; }
    static void Describe(Members& members);
};

/// The store's books. They lie beside the player's progress in a file of their own, so that what was paid for
/// is known even when the progress is lost. A second copy takes its place when it is damaged.
class StoreBooks {
public:
    static constexpr const char* FILE_NAME = "store_orders.json";

    std::vector<StoreOrder> orders; // the oldest first
    std::map<std::string, StoreSubscription> subscriptions;

    StoreOrder* Find(const std::string& orderId);

    void Read();
    /// False when the file can't be written; it is as it was, then.
    bool Write() const;

    static void Describe(Members& members);
};

} // namespace orbrush
