#include "game/shop/sales/sale_widgets.h"

#include "engine/object/component_type.h"
#include "game/core/extensions.h"
#include "game/core/string_lib.h"
#include "game/services/billing_manager.h"
#include "game/shop/sales/sale_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <cstdio>

namespace orbrush {
namespace {
const ComponentName<SaleFooter> SALE_FOOTER("SaleFooter");
const ComponentName<SaleRemainingTimeText> SALE_REMAINING_TIME_TEXT("SaleRemainingTimeText");
const ComponentName<SaleItem> SALE_ITEM("SaleItem");
const ComponentName<PackSaleFooter> PACK_SALE_FOOTER("PackSaleFooter");
} // namespace

// --- SaleFooter

void SaleFooter::Describe(Members& m) {
    ZibUpdater::Describe(m);
    m.Add("text", &SaleFooter::text).Required();
}

void SaleFooter::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void SaleFooter::ZibUpdate() {
    text->Set(BillingManager::IsBillingConnected() ? GetInAppSaleMessage(SaleManager::GetIAPSaleInfo())
                                                   : TextStrings::Get(rowIds::ID_ENABLE_IAP));
}

std::string SaleFooter::GetInAppSaleMessage(const std::optional<DailySale::SaleInfo>& sale) {
    if (!sale || !sale->IsActive())
        return TextStrings::Get(rowIds::ID_BUY_BIG);
    return TextStrings::GetFmt(rowIds::ID_BONUS_COINS_LEFT, int(sale->sale),
                               ZibExtensions::ToZibString(sale->TimeRemaining()));
}

// --- SaleRemainingTimeText

void SaleRemainingTimeText::Describe(Members& m) {
    ZibText::Describe(m);
    m.Add("plate", &SaleRemainingTimeText::plate).Required();
}

void SaleRemainingTimeText::OnEnabled() {
    ZibText::OnEnabled();
    topSale = SaleManager::GetIAPSaleInfo();
    OnStep();
}

void SaleRemainingTimeText::OnStep() {
    const bool isOn = topSale && topSale->IsActive();
    plate->SetActive(isOn);
    Set(isOn ? ZibExtensions::ToZibString(topSale->TimeRemaining()) : "");
}

// --- SaleItem

void SaleItem::Describe(Members& m) {
    Component::Describe(m);
    m.Add("text", &SaleItem::text).Required();
}

void SaleItem::SetSale(int percent) {
    constexpr float PERCENT_A_SECOND = 25, LONGEST = 0.5f;
    const bool isOnSale = percent > 0 && SaleManager::IsIAPSaleOn();
    if (!GetObject().IsActiveInTree())
        oldValue = 0;
    GetObject().SetActive(isOnSale);
    if (!isOnSale)
        return;
    counting.Cancel();
    const int from = std::exchange(oldValue, percent);
    counting =
        Tween(this)
            .Value(float(from), float(percent),
                   std::clamp(float(percent - from) / PERCENT_A_SECOND, 0.0f, LONGEST),
                   [this](float value) { text->Set("+" + ZibStringLib::GetPercentString(int(value))); })
            .SetRealTime();
}

// --- PackSaleFooter

void PackSaleFooter::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, PackSaleFooter, saleText, tweenMe);
}

void PackSaleFooter::StartCounter() {
    Countdown& countdown = Shared();
    const double now = App().clock.realTime;
    if (now - countdown.startTime >= countdown.duration)
        countdown = {now, App().random.Range(MIN_MINS, MAX_MINS) * 60.0};
    GetObject().SetActive(true);
    isRunning = true;
    ZibUpdate();
    tweenMe->Show();
}

void PackSaleFooter::ZibUpdate() {
    if (!isRunning)
        return;
    const double left = Shared().startTime + Shared().duration - App().clock.realTime;
    const int seconds = std::max(0, int(left));
    constexpr const char* FROM_LEFT_TO_RIGHT = " \u2066%02d : %02d\u2069"; // also in Arabic
    char time[32];
    std::snprintf(time, sizeof time, FROM_LEFT_TO_RIGHT, seconds / 60, seconds % 60);
    saleText->Set(TextStrings::Get(rowIds::ID_SPECIAL_DEAL) + time);
    if (left <= 0) {
        isRunning = false;
        tweenMe->Close();
    }
}

void PackSaleFooter::OnDisabled() {
    isRunning = false;
    ZibUpdater::OnDisabled();
}

} // namespace orbrush
