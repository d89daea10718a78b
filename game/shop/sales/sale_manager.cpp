#include "game/shop/sales/sale_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/time/mended_dates.h"
#include "game/economy/app_config.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/local_notifications.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {

void SaleManager::Init() {
    BillingManager::SaleBonus() = GetIAPSale;
    ShowAdPopup::Offers().sale = {
        .isAvailable = IsIAPSaleOn,
        .show = [] { PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "MapAdPopup.Sale"); }};
    NotificationSources::All().futureSales = [this](const std::vector<int>& hours) {
        std::vector<ComingSale> coming;
        for (const SaleInfo& sale : GetFutureSales(hours))
            coming.push_back({sale.start, sale.NotificationTitle(), sale.NotificationMessage()});
        return coming;
    };
    Begin();
}

void SaleManager::RefreshPause() {
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        Begin();
}

void SaleManager::Begin() {
    CreateNowSales();
    StartPlannedSales();
}

/// Not while one runs, and not soon after one that the player has seen.
bool SaleManager::IsSaleDue() {
    constexpr float CHANCE = 75, GAP_HOURS = 12;
    if (AppConfig::TEST())
        return true;
    return !IsIAPSaleOn() && ZibRandom::getRandomWeightageBool(CHANCE) &&
           IsLongAgo(ZibPlayerPrefs::GetDate(PP_LAST_SEEN), App().DeviceTime(),
                     TimeSpan::FromHours(GAP_HOURS));
}

void SaleManager::CreateNowSales() {
    if (!IsSaleDue())
        return;
    const DateTime now = App().DeviceTime();
    const float percent = ZibRandom::pickRandom(5.0f, 7.0f, 9.0f, 11.0f);
    const int minutes = ZibRandom::pickRandom(20, 30, 30, 60);
    DailySale::AddActive(SaleInfo(percent, SaleInfo::IN_APP_BONUS, now - TimeSpan::FromMinutes(1),
                                  now + TimeSpan::FromMinutes(minutes)));
}

void SaleManager::StartPlannedSales() {
    if (!App().obscuredStore->HasKey(PP_PLANNED))
        return;
    localActiveSales.clear();
    for (const SaleInfo& sale : ZibJsonConvert::DeserializeObscuredPrefs<std::vector<SaleInfo>>(PP_PLANNED))
        if (DailySale::AddActive(sale))
            localActiveSales.push_back(sale);
    ActiveSalesUpdated();
}

std::vector<DailySale::SaleInfo> SaleManager::GetFutureSales(const std::vector<int>& gapHours) {
    constexpr float GROWTH = 1.5f; // who stays away for longer is offered more
    std::vector<SaleInfo> planned;
    float factor = 1;
    for (const int gap : gapHours) {
        const int percent = int(factor * ZibRandom::pickRandom(5.0f, 10.0f));
        planned.emplace_back(float(percent), SaleInfo::IN_APP_BONUS,
                             App().DeviceTime() + TimeSpan::FromHours(gap), int(2 * factor));
        factor *= GROWTH;
    }
    std::vector<SaleInfo> stored = planned;
    stored.insert(stored.end(), localActiveSales.begin(), localActiveSales.end());
    ZibJsonConvert::SerializeObscuredPrefs(PP_PLANNED, stored);
    return planned;
}

void SaleManager::SaleViewed() {
    if (IsIAPSaleOn())
        ZibPlayerPrefs::SetDate(PP_LAST_SEEN, App().DeviceTime());
}

} // namespace orbrush
