#include "platform/store/app_store.h"

#include "engine/app/application.h"
#include "engine/base/crypto.h"
#include "engine/motion/tween.h"
#include "engine/net/http_client.h"
#include "platform/device/language.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr TimeSpan DAY = TimeSpan::FromDays(1), WEEK = TimeSpan::FromDays(7);
constexpr float WATCH_GAP = 1; // seconds between two looks for payments that have come

} // namespace

EnumNames NamesOf(StoreFailure) {
    return {{"Cancelled", 0}, {"Refused", 1}, {"NoNetwork", 2}, {"UnknownProduct", 3}, {"NotPossible", 4}};
}

AppStore::AppStore() : country(DeviceCountry()), now([] { return App().DeviceTime(); }) {
    books.Read();
}

void AppStore::Initialize(std::vector<Product> offered, std::function<void(bool)> done) {
    Tween()
        .After(SECONDS_TO_OPEN,
               [this, offered = std::move(offered), done = std::move(done)] { Open(offered, done); })
        .SetRealTime();
}

void AppStore::Open(std::vector<Product> offered, const std::function<void(bool)>& done) {
    isOpen = isAvailable && App().http->IsOnline();
    if (isOpen)
        products = std::move(offered);
    done(isOpen);
    if (isOpen && !std::exchange(isWatching, true))
        Tween().After(WATCH_GAP, [this] { ReportNews(); }).SetRepeat(-1).SetRealTime();
}

const AppStore::Product* AppStore::Find(const std::string& sku) const {
    const auto found = std::ranges::find(products, sku, &Product::sku);
    return found == products.end() ? nullptr : &*found;
}

StorePrice AppStore::PriceOf(const std::string& sku) const {
    return isOpen && Find(sku) ? prices.Get(sku, country) : StorePrice();
}

// --- Buying

void AppStore::Buy(const std::string& sku) {
    if (sheet)
        return; // one question at a time
    const StorePrice price = PriceOf(sku);
    sheet = Sheet{{sku}, price};
    if (price.text.empty())
        return Fail(StoreFailure::UnknownProduct);
    if (!App().http->IsOnline())
        return Fail(StoreFailure::NoNetwork);
    sheet->product = *Find(sku);
    SheetChanged();
}

void AppStore::Fail(StoreFailure reason) {
    if (!sheet)
        return;
    const std::string sku = sheet->product.sku;
    sheet.reset();
    SheetChanged();
    Failed(sku, reason);
}

void AppStore::Confirm(StorePayment payment) {
    if (!sheet)
        return;
    if (payment == StorePayment::Refused)
        return Fail(StoreFailure::Refused);
    const DateTime ordered = now();
    const bool isPaid = payment == StorePayment::AtOnce;
    const StoreBooks before = books;
    const StoreOrder order{"order-" + NewGuid(), sheet->product.sku, ordered,
                           isPaid ? ordered : ordered + DAY, isPaid};
    books.orders.push_back(order);
    if (isPaid && sheet->product.type == StoreProductType::Subscription)
        Subscribe(order.sku, ordered);
    if (!books.Write()) { // an order that is in no book was never made
        books = before;
        return Fail(StoreFailure::NotPossible);
    }
    sheet.reset();
    SheetChanged();
    if (isPaid && App().http->IsOnline())
        return ReportNews();
    StoreOrder pending = order; // also one that is paid, until the store can be heard again
    pending.isPaid = false;
    Completed(pending);
}

/// Payments come in, and the game hears of all that it has not finished.
void AppStore::ReportNews() {
    if (!isOpen || !App().http->IsOnline())
        return;
    for (StoreOrder& order : books.orders) {
        if (order.isPaid || order.settles > now())
            continue;
        order.isPaid = true;
        if (const Product* product = Find(order.sku);
            product && product->type == StoreProductType::Subscription)
            Subscribe(order.sku, order.settles);
        books.Write();
    }
    for (const StoreOrder& order : std::vector(books.orders))
        if (order.isPaid && !order.isFinished && std::ranges::find(reported, order.id) == reported.end()) {
            reported.push_back(order.id);
            Completed(order);
        }
}

void AppStore::Finish(const std::string& orderId) {
    StoreOrder* order = books.Find(orderId);
    if (!order || std::exchange(order->isFinished, true))
        return;
    books.Write();
}

std::vector<StoreOrder> AppStore::OpenOrders() const {
    std::vector<StoreOrder> open;
    std::ranges::copy_if(books.orders, std::back_inserter(open),
                         [](const StoreOrder& order) { return !order.isFinished; });
    return open;
}

void AppStore::RepeatLastReport() {
    if (!books.orders.empty())
        Completed(StoreOrder(books.orders.back()));
}

void AppStore::Restore() {
    std::vector<StoreOrder> owned;
    for (const StoreOrder& order : books.orders) {
        const Product* product = Find(order.sku);
        const bool isLasting = product && product->type != StoreProductType::Consumable;
        const auto subscription = SubscriptionTo(order.sku);
        if (order.isPaid && isLasting && (!subscription || subscription->IsRunning(now())))
            owned.push_back(order);
    }
    for (const StoreOrder& order : owned)
        Completed(order);
}

// --- Subscriptions

/// Days that were paid for before are not lost.
void AppStore::Subscribe(const std::string& sku, DateTime date) {
    const std::optional<StoreSubscription> old = SubscriptionTo(sku);
    const DateTime paidUntil = old && old->IsRunning(date) ? old->expiry : date;
    books.subscriptions[sku] = {date, paidUntil + WEEK};
}

/// As it stands now. Nothing is written down: the clock may have been moved, and be put right again.
std::optional<StoreSubscription> AppStore::SubscriptionTo(const std::string& sku) const {
    const auto found = books.subscriptions.find(sku);
    if (found == books.subscriptions.end())
        return {};
    StoreSubscription subscription = found->second;
    DateTime renewedUntil = subscription.cancelled.value_or(now());
    if (renewedUntil > now() + DAY) // it was cancelled on a wrong date, up to which nobody has paid
        renewedUntil = subscription.start;
    while (subscription.expiry <= renewedUntil)
        subscription.expiry = subscription.expiry + WEEK;
    return subscription;
}

void AppStore::CancelSubscription(const std::string& sku) {
    const auto found = books.subscriptions.find(sku);
    if (found == books.subscriptions.end() || found->second.cancelled)
        return;
    found->second.cancelled = now();
    books.Write();
}

} // namespace orbrush
