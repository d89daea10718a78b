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
    ORBRUSH_MEMBERS(m, StoreOrder, id, sku, ordered, settles, isPaid, isFinished);
}

void StoreSubscription::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, StoreSubscription, start, expiry, cancelled);
}

void StoreBooks::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, StoreBooks, orders, subscriptions);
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
