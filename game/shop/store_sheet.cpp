#include "game/shop/store_sheet.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/ui/toggle.h"
#include "game/core/string_lib.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<StoreSheet> STORE_SHEET("StoreSheet");

AppStore& Store() {
    return App().Service<AppStore>();
}

/// "50 Coins", "Welcome Pack"
std::string TitleOf(const std::string& productId) {
    const Product* product = Product::Find(productId);
    if (!product)
        return "";
    if (!BillingManager::IsCoinPurchase(productId))
        return TextStrings::Get(product->title);
    const int coins = BillingManager::Instance()->GetRewardNumber(productId, false).Gold;
    return TextStrings::GetFmt(rowIds::ID_COINS, ZibStringLib::getNumberString(coins));
}

} // namespace

void StoreSheet::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, StoreSheet, tweener, shade, picture, title, price, weekly, payments);
    m.Operation("Confirm", &StoreSheet::Confirm);
    m.Operation("Cancel", &StoreSheet::Cancel);
}

void StoreSheet::Refresh() {
    const std::optional<AppStore::Sheet>& question = Store().OpenSheet();
    if (!question) {
        shade->CloseDisable();
        return tweener->Close();
    }
    shade->Show();
    const std::string productId = ZibBillingSettings::Instance().GetProductIdBySKU(question->product.sku);
    if (const Product* product = Product::Find(productId))
        picture->sprite = App().pictures->Find(product->picture);
    title->Set(TitleOf(productId));
    price->Set(ZibStringLib::GetOwnPrice(question->price.text));
    weekly->SetActive(question->product.type == StoreProductType::Subscription);
    payments.front()->SetOn(true);
    tweener->Show();
}

void StoreSheet::Confirm() {
    const auto chosen =
        std::ranges::find_if(payments, [](const Ref<Toggle>& payment) { return payment->IsOn(); });
    Store().Confirm(StorePayment(chosen - payments.begin()));
}

void StoreSheet::Cancel() {
    Store().Cancel();
}

} // namespace orbrush
