#pragma once

#include "engine/reflect/describe.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// What something costs where the player is.
struct StorePrice {
    std::string text;     // as people there write it: "4,99 €"; empty when the store doesn't know the thing
    std::string currency; // by its ISO code
    double amount = 0;
    double dollars = 0; // what it is worth in US dollars
};

/// The store's price list: resources/settings/store.json. Prices stand in it in dollars; each currency says
/// how they become its own round prices, and in which countries it is used.
class StorePrices {
public:
    StorePrices();

    /// In a country without a currency of its own in the list, the price is in dollars.
    StorePrice Get(const std::string& sku, const std::string& country) const;

    static void Describe(Members& members);

private:
    struct Currency {
        std::string code;
        std::string form = "{0}"; // {0}: the number
        std::string decimalMark = ".", groupMark = ",";
        double rate = 1;  // for a dollar
        double step = 1;  // prices are multiples of it ...
        double less = 0;  // ... less so much
        int decimals = 0; // that are written
        std::vector<std::string> countries;

        StorePrice From(double dollars) const;
        static void Describe(Members& members);
    };
    const Currency& CurrencyOf(const std::string& country) const;

    std::map<std::string, double> dollars; // by the store's names for the products
    std::vector<Currency> currencies;      // the first one is the dollar
};

} // namespace orbrush
