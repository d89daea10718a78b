#pragma once

#include "engine/object/signal.h"
#include "platform/store/store_books.h"
#include "platform/store/store_prices.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

enum class StoreProductType { Consumable, NonConsumable, Subscription };
enum class StoreFailure { Cancelled, Refused, NoNetwork, UnknownProduct, NotPossible };
EnumNames NamesOf(StoreFailure);

/// How the player pays, which in this stand-in is the player's own choice.
enum class StorePayment { AtOnce, Tomorrow, Refused };

/// The store through which the game sells, reached by App().Service<AppStore>(). This one is a stand-in: it
/// has prices, a sheet that asks before anything is bought, books that outlive the game, and bad days, but no
/// money moves.
///
/// An order that is paid is reported until the game says that it has kept what was bought: after a kill again
/// at the next start, and for a late payment whenever it comes.
class AppStore {
public:
    struct Product {
        std::string sku; // the store's name for it
        StoreProductType type = StoreProductType::Consumable;
    };
    struct Sheet {
        Product product;
        StorePrice price;
    };

    AppStore();

    /// Opens the store for these products; it may take a moment, and fail.
    void Initialize(std::vector<Product> offered, std::function<void(bool)> done);
    bool IsInitialized() const { return isOpen; }
    /// Without a text for what the store doesn't know.
    StorePrice PriceOf(const std::string& sku) const;

    /// Asks the player. Ends with one of the reports below.
    void Buy(const std::string& sku);
    Signal<const StoreOrder&> Completed;             // paid, or its payment is pending
    Signal<const std::string&, StoreFailure> Failed; // the sku, and why
    /// The game has kept what was bought.
    void Finish(const std::string& orderId);
    /// What the game hasn't got yet, say because the payment takes its time.
    std::vector<StoreOrder> OpenOrders() const;

    /// What the player is asked; none: nothing. Who shows it hears of each change.
    const std::optional<Sheet>& OpenSheet() const { return sheet; }
    Signal<> SheetChanged;
    void Confirm(StorePayment payment);
    void Cancel() { Fail(StoreFailure::Cancelled); }

    /// None when it was never bought.
    std::optional<StoreSubscription> SubscriptionTo(const std::string& sku) const;
    void CancelSubscription(const std::string& sku);

    // --- For tests and scripts
    bool isAvailable = true; // else it doesn't open
    std::string country;     // whose prices it has; at the start that of the device
    std::function<DateTime()> now;
    static constexpr float SECONDS_TO_OPEN = 0.3f;
    /// Reports the last order once more, as stores do now and then.
    void RepeatLastReport();
    /// Reports all that is still owned, as for a new device.
    void Restore();

private:
    void Open(std::vector<Product> offered, const std::function<void(bool)>& done);
    void Fail(StoreFailure reason);
    void ReportNews();
    void Subscribe(const std::string& sku, DateTime date);
    const Product* Find(const std::string& sku) const;

    std::vector<Product> products;
    StorePrices prices;
    StoreBooks books;
    std::vector<std::string> reported; // orders that this run of the game has heard of
    std::optional<Sheet> sheet;
    bool isOpen = false, isWatching = false;
};

} // namespace orbrush
