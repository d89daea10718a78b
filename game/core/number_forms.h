#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// How the player's language writes numbers: App().Service<NumberForms>(). Whoever changes the language sets
/// it.
struct NumberForms {
    std::string group, decimal;
    std::string beforePercent, afterPercent;
    bool isCurrencyFirst = true;
    std::string currencyGap; // between a currency's sign and the amount

    NumberForms() : NumberForms("1,234.5", "20%", "$4.99") {}
    /// From these three, written as the language does it. Their blanks never end a line.
    NumberForms(std::string_view number, std::string_view percent, std::string_view price);

    /// Sets the thousands of a whole number apart.
    std::string Group(std::string digits) const;
};

/// "1234567" with a mark between its thousands.
std::string InGroups(std::string digits, const std::string& mark);

} // namespace orbrush
