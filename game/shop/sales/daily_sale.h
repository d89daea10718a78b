#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// The sales that run now or later, by the device's own clock. They live as long as the game runs.
class DailySale {
public:
    struct SaleInfo {
        enum Type { NONE, BONUS_MULTIPLIER, IN_APP_BONUS };
        float sale = 0; // percent more coins; of a multiplier, how many times as many
        Type saleType = NONE;
        DateTime start, end;

        SaleInfo() = default;
        /// A whole number of percent.
        SaleInfo(float sale, Type type, DateTime start, DateTime end);
        SaleInfo(float sale, Type type, DateTime start, int hours);

        bool IsActive() const { return IsActiveDelayed(0); }
        bool IsActiveDelayed(float seconds) const; // or has ended so short ago
        bool IsValid() const { return saleType != NONE && sale > 0; }
        TimeSpan TimeRemaining() const; // none unless it is active

        // What announces it
        std::string NotificationTitle() const;
        std::string NotificationMessage() const;
        std::string ToString() const;

        static void Describe(Members& members);
        bool operator==(const SaleInfo&) const = default;
    };

    static std::vector<SaleInfo>& All();
    static void Add(const SaleInfo& sale);
    /// False when it doesn't run.
    static bool AddActive(const SaleInfo& sale);

    static float GetMaxSaleValue(SaleInfo::Type type);
    /// That runs now; the earlier one of two that are as large.
    static std::optional<SaleInfo> GetLargestSale(SaleInfo::Type type);
};

EnumNames NamesOf(DailySale::SaleInfo::Type);

} // namespace orbrush
