#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/shop/sales/daily_sale.h"

#include <vector>

namespace orbrush {

/// Starts sales: some by chance when the game begins, others at a time that a notification has announced.
class SaleManager : public ZibSingleton<SaleManager> {
public:
    using SaleInfo = DailySale::SaleInfo;

    /// How many percent more coins there are in each pack now.
    static int GetIAPSale() { return int(DailySale::GetMaxSaleValue(SaleInfo::IN_APP_BONUS)); }
    static bool IsIAPSaleOn() { return GetIAPSale() > 0; }
    static std::optional<SaleInfo> GetIAPSaleInfo() {
        return DailySale::GetLargestSale(SaleInfo::IN_APP_BONUS);
    }
    static constexpr Notice<> ActiveSalesUpdated;

    /// One sale after so many hours each. They take the place of those that were planned before.
    std::vector<SaleInfo> GetFutureSales(const std::vector<int>& gapHours);
    /// The player has seen the shop.
    void SaleViewed();

    void Init() override;
    void RefreshPause() override;

private:
    static constexpr const char* PP_PLANNED = "SaleManagerSales";
    static constexpr const char* PP_LAST_SEEN = "LastSale";
    void Begin();
    static bool IsSaleDue();
    static void CreateNowSales();
    void StartPlannedSales();

    std::vector<SaleInfo> localActiveSales; // planned ones that run now
};

} // namespace orbrush
