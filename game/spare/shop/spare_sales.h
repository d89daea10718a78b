/*
 * Declares static helpers that test, remove, clear and print the sales of DailySale, keeping no
 * state of their own.
 */
#pragma once

#include "game/shop/sales/daily_sale.h"

namespace orbrush {

/// More of DailySale.
struct SpareSales {
    using SaleInfo = DailySale::SaleInfo;

    static bool IsExpired(const SaleInfo& sale);
    static bool IsWaiting(const SaleInfo& sale);
    static void Remove(const SaleInfo& sale);
    static void ClearExpired();
    static std::string PrintActiveSales();
};

} // namespace orbrush
