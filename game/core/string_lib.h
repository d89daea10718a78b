#pragma once

#include <cstdint>
#include <string>

namespace orbrush {

/// As logs, reports and settings have it.
inline std::string TrueOrFalse(bool value) {
    return value ? "True" : "False";
}

/// Short texts of numbers, prices, countries and addresses. Numbers are written as in the player's language,
/// see NumberForms.
class ZibStringLib {
public:
    /// "1,234,567"; with useK "1235K" or "12.35M" from 10,000 on.
    static std::string getNumberString(int64_t value, bool useK = false);
    static std::string GetPercentString(int64_t value); // "20%"

    /// A store's price text as the player's language writes prices: "$4.99" is "4,99 $" in German.
    static std::string GetOwnPrice(const std::string& price);
    /// A store's price text times `multi`, written the way the store wrote it. Keeps the ending: "$4.99"
    /// twice is "$9.99".
    static std::string GetNewPrice(const std::string& price, float multi);

    /// Between the two- and three-letter codes; an unknown code is logged and comes back as it was.
    static std::string ConvertToISO2Country(const std::string& code);
    static std::string ConvertToISO3Country(const std::string& code);
    static bool IsISO3CountryValid(const std::string& code); // a known two-letter code, or any three letters

    /// Makes caches on the way fetch a download anew every so many days.
    static std::string RandomizeDays(std::string url, int resetDays);
    static std::string RandomizeDaily(const std::string& url) { return RandomizeDays(url, 1); }
    static std::string RandomizeWeekly(const std::string& url) { return RandomizeDays(url, 7); }

    /// Cut between words where there are any.
    static std::string Truncate(const std::string& name, int maxLength);
};

} // namespace orbrush
