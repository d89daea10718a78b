#include "game/shop/map_offer_buttons.h"

#include "engine/draw/image.h"
#include "game/core/extensions.h"
#include "game/core/random.h"
#include "game/core/store/in_memory_map.h"
#include "game/core/string_lib.h"
#include "game/core/update_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/unlock_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/map_messages.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"
#include "game/shop/ads_request.h"
#include "game/shop/sales/sale_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/effects/prefab_spawner.h"
#include "game/ui/popup/dialog_panel.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {
namespace {

const ComponentName<IAPProductAdButton> PRODUCT_BUTTON("IAPProductAdButton");
const ComponentName<SaleAdButton> SALE_BUTTON("SaleAdButton");

constexpr float SALE_TICK = 0.75f, SALE_GRACE = 2; // seconds

void OfferProduct() {
    BuyDialog& offers = *BuyDialog::Instance();
    offers.BuyItem(ZibRandom::getRandomBool() ? offers.GetProbableGoldSku() : offers.GetProbableProductSku(),
                   "", "", false, "MapAdPopup");
}

/// Twice on the way up, to who hasn't bought it.
ShowAdPopup::Wait OfferWelcomePack() {
    const int level = UnlockManager::MaxLevelUnlocked();
    const bool isTime =
        level == UnlockManager::WELCOME_PACK_LEVEL() || level == UnlockManager::WELCOME_PACK_LEVEL_SECOND;
    if (!isTime || MapMessages::NewUnlockedLevel() != level || !BillingManager::IsBillingConnected() ||
        SeasonalPackManager::IsPackPurchased(SeasonalPackManager::WELCOME))
        return ShowAdPopup::NOTHING;
    const Ref<IZibDialog> offer =
        BuyDialog::Instance()->BuyItem(BillingManager::Ids::WELCOME_PACK, "", "", false, "MapAdPopup");
    return offer ? ShowAdPopup::UntilClosed(&offer->GetObject()) : ShowAdPopup::NOTHING;
}

} // namespace

void MapOffersOfShop::Join() {
    MapRoom::Join({.button = SaleAdButton::TEMPLATE, .group = MapGroup::Offer});
    MapRoom::Join({.button = IAPProductAdButton::TEMPLATE, .group = MapGroup::Last});
    ShowAdPopup::Offers().product = {.isAvailable = BillingManager::IsBillingConnected, .show = OfferProduct};
    ShowAdPopup::Ask(MapStep::WelcomePack, OfferWelcomePack);
    ShowAdsRequestUI::JoinMap();
}

// --- A product

void IAPProductAdButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    m.Add("productToShow", &IAPProductAdButton::productToShow);
    ORBRUSH_REQUIRED(m, IAPProductAdButton, state, spawner);
}

bool IAPProductAdButton::IsUnlocked() {
    return AppConfig::TEST() ||
           UnlockManager::MaxLevelUnlocked() >= UnlockManager::IN_APP_PRODUCT_UNLOCK_LEVEL;
}

void IAPProductAdButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    GetObject().SetActive(IsUnlocked());
    if (IsUnlocked())
        Set();
}

void IAPProductAdButton::Set() {
    const bool isChristmas = SeasonalPackManager::Instance()->IsChristmasLive();
    if (productToShow.empty())
        productToShow = isChristmas ? BillingManager::Ids::CHRISTMAS_PACK
                                    : BuyDialog::Instance()->GetProbableProductSku();
    state->picture->sprite = BuyDialog::GetItemIcon(productToShow);
    ShowNews();
    if (isChristmas && BuyDialog::GetTheme(productToShow) == SeasonalPackManager::CHRISTMAS)
        return CountDown();
    state->ShowLabel(ZibRandom::pickRandom(rowIds::ID_GOLD, rowIds::ID_GIFT, rowIds::ID_LOVE, rowIds::ID_SALE,
                                           rowIds::ID_TRY_ME));
}

/// Something new sparkles, once.
void IAPProductAdButton::ShowNews() {
    InMemoryMap& shown = *InMemoryMap::Instance();
    if (shown.Get<std::string>(GetObject().name) == productToShow)
        return;
    shown.Set(GetObject().name, productToShow);
    spawner->Spawn();
}

void IAPProductAdButton::CountDown() {
    const std::string left =
        SeasonalPackManager::Instance()->GetSaleTimeRemaining(SeasonalPackManager::CHRISTMAS);
    state->ShowLabel(left);
    GetObject().SetActive(!left.empty());
    if (!left.empty())
        Delay(1, [this] { CountDown(); });
}

void IAPProductAdButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("InAppProduct", "MapButton");
    BuyDialog::Instance()->BuyItem(productToShow, "", "", false, "InAppButton");
}

// --- A sale

void SaleAdButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    m.Add("state", &SaleAdButton::state).Required();
}

bool SaleAdButton::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= UnlockManager::SALE_BUTTON_UNLOCK_LEVEL;
}

void SaleAdButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    if (IsUnlocked() && ZibRandom::getRandomWeightageBool(SALE_WEIGHTAGE))
        topSale = SaleManager::GetIAPSaleInfo();
    updaterIndex = ZibUpdateManager::Register(this, SALE_TICK, true);
    Set();
}

void SaleAdButton::OnDestroyed() {
    updaterIndex = ZibUpdateManager::DeRegister(updaterIndex);
    CancelAutoPlayButton::OnDestroyed();
}

void SaleAdButton::Set() {
    const bool isOn = topSale && topSale->IsActiveDelayed(SALE_GRACE);
    GetObject().SetActive(isOn);
    if (!isOn)
        return;
    state->ShowBadge(ZibStringLib::GetPercentString(int(topSale->sale)));
    state->ShowLabel(ZibExtensions::ToZibString(topSale->TimeRemaining()));
}

void SaleAdButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("Sale", "MapButton");
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "SaleButton");
}

} // namespace orbrush
