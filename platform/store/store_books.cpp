#include "platform/store/store_books.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/mapper.h"

#include <algorithm>
#include <filesystem>

namespace orbrush {
namespace {

std::string BooksFile() {
    return App().options.saves + "/" + StoreBooks::FILE_NAME;
}

std::string SecondCopy() {
    return BooksFile() + ".copy";
}

/// Nothing when it is missing or damaged; then it is kept for whoever can still read it.
std::optional<StoreBooks> ReadBooks(const std::string& file) {
    const std::optional<std::string> text = ReadFile(file);
    if (!text)
        return {};
    try {
        return FromJsonText<StoreBooks>(*text);
    } catch (const std::exception& error) {
        LogWarning(file + ": " + error.what());
        std::error_code ignored;
        std::filesystem::rename(file, file + ".damaged", ignored);
        return {};
    }
}

} // namespace

void StoreOrder::Describe(Members& m) {
    m.Add("id", &StoreOrder::id);
    m.Add("sku", &StoreOrder::sku);
    m.Add("ordered", &StoreOrder::ordered);
    m.Add("settles", &StoreOrder::settles);
    m.Add("isPaid", &StoreOrder::isPaid);
    m.Add("isFinished", &StoreOrder::isFinished);
}

void StoreSubscription::Describe(Members& m) {
    m.Add("start", &StoreSubscription::start);
    m.Add("expiry", &StoreSubscription::expiry);
    m.Add("cancelled", &StoreSubscription::cancelled);
}

void StoreBooks::Describe(Members& m) {
    m.Add("orders", &StoreBooks::orders);
    m.Add("subscriptions", &StoreBooks::subscriptions);
}

StoreOrder* StoreBooks::Find(const std::string& orderId) {
    const auto found = std::ranges::find(orders, orderId, &StoreOrder::id);
    return found == orders.end() ? nullptr : &*found;
}

void StoreBooks::Read() {
    if (const std::optional<StoreBooks> own = ReadBooks(BooksFile()))
        *this = *own;
    else if (const std::optional<StoreBooks> copied = ReadBooks(SecondCopy())) {
        *this = *copied;
        Write();
    }
}

bool StoreBooks::Write() const {
    const std::string text = ToJsonText(*this, {.indented = true});
    std::error_code problem;
    if (!WriteWhole(BooksFile(), text, problem))
        return false;
    if (!WriteWhole(SecondCopy(), text, problem))
        LogWarning("No second copy of the store's books");
    return true;
}

} // namespace orbrush
