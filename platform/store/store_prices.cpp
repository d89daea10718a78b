#include "platform/store/store_prices.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"
#include "engine/object/guard.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

void StorePrices::Describe(Members& m) {
    m.Add("dollars", &StorePrices::dollars);
    m.Add("currencies", &StorePrices::currencies);
}

void StorePrices::Currency::Describe(Members& m) {
    m.Add("code", &Currency::code);
    m.Add("form", &Currency::form);
    m.Add("decimalMark", &Currency::decimalMark);
    m.Add("groupMark", &Currency::groupMark);
    m.Add("rate", &Currency::rate);
    m.Add("step", &Currency::step);
    m.Add("less", &Currency::less);
    m.Add("decimals", &Currency::decimals);
    m.Add("countries", &Currency::countries);
}

StorePrices::StorePrices() {
    Guarded("the store's price list", [this] {
        const std::string text = ReadFile(App().options.resources + "/settings/store.json").value_or("");
        ReadJson(Json::Parse(text), TypeOf<StorePrices>(), this);
    });
    if (currencies.empty())
        currencies.push_back({.code = "USD", .form = "${0}", .decimals = 2});
}

const StorePrices::Currency& StorePrices::CurrencyOf(const std::string& country) const {
    const auto used = std::ranges::find_if(currencies, [&](const Currency& currency) {
        return std::ranges::find(currency.countries, country) != currency.countries.end();
    });
    return used == currencies.end() ? currencies.front() : *used;
}

StorePrice StorePrices::Get(const std::string& sku, const std::string& country) const {
    const auto price = dollars.find(sku);
    return price == dollars.end() ? StorePrice() : CurrencyOf(country).From(price->second);
}

StorePrice StorePrices::Currency::From(double dollars) const {
    const double amount = std::max(1.0, std::round((dollars * rate + less) / step)) * step - less;
    const auto unit = int64_t(std::pow(10, decimals));
    const int64_t parts = std::llround(amount * double(unit));
    std::string number = std::to_string(parts / unit);
    for (int place = int(number.size()) - 3; place > 0; place -= 3)
        number.insert(size_t(place), groupMark);
    if (decimals > 0)
        number += decimalMark + std::to_string(unit + parts % unit).substr(1);
    std::string text = form;
    text.replace(text.find("{0}"), 3, number);
    return {text, code, amount, dollars};
}

} // namespace orbrush
