#include "game/spare/shop/spare_sales.h"

#include "engine/app/application.h"

#include <algorithm>

namespace orbrush {

bool SpareSales::IsExpired(const SaleInfo& sale) {
    return App().DeviceTime() > sale.end;
}

bool SpareSales::IsWaiting(const SaleInfo& sale) {
    return App().DeviceTime() < sale.start;
}

void SpareSales::Remove(const SaleInfo& sale) {
    std::vector<SaleInfo>& all = DailySale::All();
    if (const auto found = std::ranges::find(all, sale); found != all.end())
        all.erase(found);
}

void SpareSales::ClearExpired() {
    std::erase_if(DailySale::All(), IsExpired);
}

std::string SpareSales::PrintActiveSales() {
    std::string text;
    for (const SaleInfo& sale : DailySale::All())
        if (sale.IsActive())
            text += sale.ToString() + " , ";
    return text;
}

} // namespace orbrush
