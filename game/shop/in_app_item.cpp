#include "game/shop/in_app_item.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/economy/buy_dialog.h"
#include "game/shop/sales/sale_manager.h"
#include "game/shop/sales/sale_widgets.h"
#include "game/shop/shop_ui.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<InAppItem> IN_APP_ITEM("InAppItem");

void InAppItem::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("productId", &InAppItem::productId);
    ORBRUSH_REQUIRED(m, InAppItem, price, count, icon);
    ORBRUSH_MEMBERS(m, InAppItem, preSaleCount, hangerDiscount, title, boosters);
}

void InAppItem::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    BillingManager::BillingLoaded.Add(this, &InAppItem::Refresh);
    BillingManager::Notices.Add(this, &InAppItem::Unlock);
    Refresh();
    if (hangerDiscount)
        hangerDiscount->GetObject().SetActive(false);
}

void InAppItem::OnDisabled() {
    BillingManager::BillingLoaded.Remove(this, &InAppItem::Refresh);
    BillingManager::Notices.Remove(this, &InAppItem::Unlock);
    sale.Cancel();
    ZibButtonInteractable::OnDisabled();
}

/// An open shop follows a sale that begins or ends.
void InAppItem::OnStep() {
    if (saleShown == SaleManager::GetIAPSale())
        return;
    if (hangerDiscount)
        hangerDiscount->GetObject().SetActive(false);
    Refresh();
}

void InAppItem::SetBillingId(const std::string& newProductId) {
    productId = newProductId;
    Refresh();
}

void InAppItem::Refresh() {
    constexpr float BEFORE_SALE = 1; // seconds: one sees first what there would be without it
    saleShown = SaleManager::GetIAPSale();
    const std::string storePrice =
        BillingManager::IsBillingConnected() ? BillingManager::GetPrice(productId) : std::string();
    price->Set(storePrice.empty() ? TextStrings::Get(rowIds::ID_BUY) : storePrice);
    if (preSaleCount)
        preSaleCount->GetObject().SetActive(false);
    const Product* product = Product::Find(productId);
    if (!product)
        return;
    icon->sprite = App().pictures->Find(product->picture);
    count->Set(ZibStringLib::getNumberString(product->contents.Gold));
    if (title)
        title->Set(TextStrings::Get(product->title));
    if (boosters)
        boosters->Set("x" + std::to_string(product->contents.Bomb));
    sale.Cancel();
    sale = Tween(this).After(BEFORE_SALE, [this] { ShowIAPSale(); }).SetRealTime();
}

void InAppItem::ShowIAPSale() {
    constexpr float COINS_A_SECOND = 100, SHORTEST = 1.5f, LONGEST = 4;
    if (!SaleManager::IsIAPSaleOn() || !BillingManager::HasInstance())
        return;
    const BillingManager& store = *BillingManager::Instance();
    if (hangerDiscount)
        hangerDiscount->SetSale(store.GetDiscountPercentage(productId, false));
    const int before = store.GetOrigRewardNumber(productId).Gold,
              now = store.GetRewardNumber(productId, false).Gold;
    if (preSaleCount) {
        preSaleCount->Set(ZibStringLib::getNumberString(before));
        preSaleCount->GetObject().SetActive(true);
    }
    sale = Tween(this)
               .Value(float(before), float(now),
                      std::clamp(float(now - before) / COINS_A_SECOND, SHORTEST, LONGEST),
                      [this](float coins) { count->Set(ZibStringLib::getNumberString(int(coins))); })
               .SetRealTime();
}

/// As soon as the store has answered.
void InAppItem::Unlock(BillingManager::State notice) {
    if (notice != BillingManager::State::Waiting)
        SetInteractable(true);
}

void InAppItem::OnClick() {
    ZibButtonInteractable::OnClick();
    ZibLog::Info("Buying item: " + productId);
    if (!BuyDialog::Instance()->ShowEnableBilling(false))
        BillingManager::Instance()->Purchase(productId, ShopUI::Source());
}

} // namespace orbrush
