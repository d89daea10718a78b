#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// A season is a month of the trusted clock, from its second day to the end of its last. Tier 0 is open from
/// the start, tier 1 from the second day, and so on.
struct PassSeason {
    static constexpr int FIRST_DAY = 2;

    int year = 0, month = 0; // 1 to 12

    static PassSeason Of(DateTime date) { return {date.Year(), date.Month()}; }

    static PassSeason Numbered(int number) { return {number / 100, number % 100}; }

    int Number() const { return year * 100 + month; } // 202605
    int LastDay() const;
    int Tiers() const { return LastDay() - FIRST_DAY + 1; }
    DateTime Start() const { return DateTime::Of(year, month, FIRST_DAY); }
    DateTime End() const { return DateTime::Of(year, month, LastDay(), 23, 59, 59); }
    DateTime DayOf(int tier) const { return DateTime::Of(year, month, tier + FIRST_DAY - 1); }
    PassSeason Next() const { return month == 12 ? PassSeason{year + 1, 1} : PassSeason{year, month + 1}; }
    bool operator==(const PassSeason&) const = default;
};

} // namespace orbrush
