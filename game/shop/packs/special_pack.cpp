#include "game/shop/packs/special_pack.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/economy/app_config.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/unlock_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"
#include "game/shop/packs/pack_theme_controller.h"
#include "game/shop/packs/pack_theme_item.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<SpecialPackUI_Store> SPECIAL_PACK("SpecialPackUI_Store");

void SpecialPackUI_Store::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, SpecialPackUI_Store, title, price, IconImg, bg1, bg2, bombs, rainbows, offer);
}

void SpecialPackUI_Store::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    BillingManager::ProductAwarded.Add(this, &SpecialPackUI_Store::OnAwarded);
    BillingManager::BillingLoaded.Add(this, &SpecialPackUI_Store::Initialize);
}

void SpecialPackUI_Store::Initialize() {
    const bool isForThisPlayer =
        AppConfig::TEST() || UnlockManager::MaxLevelUnlocked() >= UnlockManager::IN_APP_PRODUCT_UNLOCK_LEVEL;
    if (productToShow.empty() && isForThisPlayer)
        productToShow = SeasonalPackManager::Instance()->IsChristmasLive()
                            ? BillingManager::Ids::CHRISTMAS_PACK
                            : BuyDialog::Instance()->GetProbableProductSkuPacks();
    GetObject().SetActive(!productToShow.empty());
    if (productToShow.empty())
        return;
    IconImg->sprite = BuyDialog::GetItemIcon(productToShow);
    title->Set(BuyDialog::GetItemTitle(productToShow));
    const bool isWelcome = productToShow == BillingManager::Ids::WELCOME_PACK;
    bg1->SetActive(isWelcome);
    bg2->SetActive(!isWelcome);
    bg2->Get<PackThemeItem>()->SetTheme(BuyDialog::GetTheme(productToShow));
    offer->SetTheme(BuyDialog::GetTheme(productToShow));
    const ProductContents contents = BillingManager::Instance()->GetOrigRewardNumber(productToShow);
    bombs->Set("x" + std::to_string(contents.Bomb));
    rainbows->Set("x" + std::to_string(contents.Colorful));
    const std::string storePrice =
        BillingManager::IsBillingConnected() ? BillingManager::GetPrice(productToShow) : std::string();
    price->Set(storePrice.empty() ? TextStrings::Get(rowIds::ID_BUY) : storePrice);
}

void SpecialPackUI_Store::OnClick() {
    ZibButtonInteractable::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("InAppProduct_" + productToShow, "StoreButton");
    BuyDialog::Instance()->BuyItem(productToShow, "", "", false, "InAppButton");
}

void SpecialPackUI_Store::OnAwarded(const std::string& productId) {
    if (productId == productToShow)
        GetObject().SetActive(false);
}

} // namespace orbrush
