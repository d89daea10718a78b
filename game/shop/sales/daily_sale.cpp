#include "game/shop/sales/daily_sale.h"

#include "engine/app/application.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/core/string_lib.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

using SaleInfo = DailySale::SaleInfo;

struct Sales {
    std::vector<SaleInfo> all;
};

std::string LengthOf(const SaleInfo& sale) {
    const int hours = int((sale.end - sale.start).TotalSeconds() / 3600);
    if (hours > 47)
        return App().Service<DurationWords>().days(hours / 24);
    return std::to_string(hours) + " " + TextStrings::Get(hours == 1 ? rowIds::ID_HOUR : rowIds::ID_HOURS);
}

} // namespace

EnumNames NamesOf(SaleInfo::Type) {
    return {{"NONE", 0}, {"BONUS_MULTIPLIER", 1}, {"IN_APP_BONUS", 2}};
}

// --- One sale

void SaleInfo::Describe(Members& m) {
    m.Add("sale", &SaleInfo::sale);
    m.Add("saleType", &SaleInfo::saleType);
    m.Add("start", &SaleInfo::start);
    m.Add("end", &SaleInfo::end);
}

SaleInfo::SaleInfo(float sale, Type type, DateTime start, DateTime end)
    : sale(std::nearbyint(sale)), saleType(type), start(start), end(end) {}

SaleInfo::SaleInfo(float sale, Type type, DateTime start, int hours)
    : SaleInfo(sale, type, start, start + TimeSpan::FromHours(hours)) {}

bool SaleInfo::IsActiveDelayed(float seconds) const {
    const DateTime now = App().DeviceTime();
    return IsValid() && start < now && now < end + TimeSpan::FromSeconds(double(seconds));
}

TimeSpan SaleInfo::TimeRemaining() const {
    return IsActive() ? end - App().DeviceTime() : TimeSpan();
}

std::string SaleInfo::NotificationTitle() const {
    const std::string value = std::to_string(int(sale));
    if (saleType == IN_APP_BONUS)
        return TextStrings::GetFmt(rowIds::ID_BONUS_NOW, ZibStringLib::GetPercentString(int(sale)));
    if (saleType == BONUS_MULTIPLIER)
        return TextStrings::GetFmt(rowIds::ID_BONUS_NOW, value + "x");
    ZibLog::Error("NotificationTitle: Invalid saletype: " + ToString());
    return "Orbrush";
}

std::string SaleInfo::NotificationMessage() const {
    if (saleType == IN_APP_BONUS)
        return TextStrings::GetFmt(ZibRandom::pickRandom(rowIds::ID_SALE_NOTIF_DESC,
                                                         rowIds::ID_SALE_NOTIF_DESC_1,
                                                         rowIds::ID_SALE_NOTIF_DESC_2),
                                   int(sale));
    if (saleType == BONUS_MULTIPLIER)
        return TextStrings::GetFmt(rowIds::ID_BONUS_FOR, std::to_string(int(sale)) + "x", LengthOf(*this));
    ZibLog::Error("NotificationMessage: Invalid saletype: " + NameOf(saleType));
    return TextStrings::Get(rowIds::ID_LOVE);
}

std::string SaleInfo::ToString() const {
    return "[SaleInfo] sale:" + std::to_string(int(sale)) + ", saleType:" + NameOf(saleType) +
           ", start:" + FormatText(start) + ", end:" + FormatText(end);
}

// --- All of them

std::vector<SaleInfo>& DailySale::All() {
    return App().Service<Sales>().all;
}

void DailySale::Add(const SaleInfo& sale) {
    ZibLog::Info("Added sale: " + sale.ToString());
    All().push_back(sale);
}

bool DailySale::AddActive(const SaleInfo& sale) {
    if (!sale.IsActive())
        return false;
    Add(sale);
    return true;
}

std::optional<SaleInfo> DailySale::GetLargestSale(SaleInfo::Type type) {
    std::optional<SaleInfo> largest;
    for (const SaleInfo& sale : All())
        if (sale.saleType == type && sale.IsActive() && (!largest || sale.sale > largest->sale))
            largest = sale;
    return largest;
}

float DailySale::GetMaxSaleValue(SaleInfo::Type type) {
    const std::optional<SaleInfo> largest = GetLargestSale(type);
    return largest ? largest->sale : 0;
}

} // namespace orbrush
