#include "game/shop/packs/theme_pack_ui.h"

#include "engine/draw/image.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/core/time/event_manager.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"
#include "game/shop/videos/ad_deal_packs.h"
#include "game/shop/videos/theme_pack_ad_handler.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ThemePackUI> THEME_PACK_UI("ThemePackUI");
const ComponentName<ThemePackStore> THEME_PACK_STORE("ThemePackStore");
const ComponentName<ThemePackBtn> THEME_PACK_BTN("ThemePackBtn");

constexpr const char* SHOWN_EVENT = "ShowAdPopup.HalloweenPackShown"; // whatever the season
constexpr float HOURS_BETWEEN = 6;

SeasonalPackManager& Seasons() {
    return *SeasonalPackManager::Instance();
}

Picture IconOfOffer() {
    return ZibAssetBundleManager::Instance()->GetSprite(
        Seasons().GetThemeName() + std::to_string(Seasons().GetThemePackVariant() + 1),
        ZibAssetBundleManager::THEME_ICON_SPRITE_NAME);
}

ShowAdPopup::Wait OfferThemePack() {
    if (!Seasons().IsPackLive() || !BillingManager::IsBillingConnected() ||
        !ZibEventManager::Instance()->IsReady(SHOWN_EVENT, true))
        return ShowAdPopup::NOTHING;
    ZibEventManager::Instance()->ResetRegisterEventHours(SHOWN_EVENT, HOURS_BETWEEN);
    const Ref<ThemePackUI> offer = ThemePackUI::ShowThemePopup(Seasons().GetThemePackVariant());
    return offer ? ShowAdPopup::UntilClosed(&offer->GetObject()) : ShowAdPopup::NOTHING;
}

} // namespace

// --- What is in it

void ThemePackContents::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ThemePackContents, priceText, bomb, rainbow, fireball, thunder, coins,
                     purchaseObject);
    m.Add("adHandler", &ThemePackContents::adHandler);
    m.Operation("Purchase", &ThemePackContents::Purchase);
}

void ThemePackContents::ShowProduct(const std::string& inAppId) {
    IAP_Id = inAppId;
    const bool isForVideos = adHandler && UnlockManager::IsNPSpecialUser();
    const BillingManager::Currency pack = isForVideos
                                              ? AdDealPackManager::GetRewardNumbers(inAppId)
                                              : BillingManager::Instance()->GetRewardNumber(inAppId, true);
    for (const auto& [text, count] : {std::pair(bomb, pack.Bomb),
                                      {rainbow, pack.Colorful},
                                      {fireball, pack.Fireball},
                                      {thunder, pack.Lightning},
                                      {coins, pack.Gold}}) {
        text->Set("x" + std::to_string(count));
        text->GetObject().GetParent()->SetActive(count > 0);
    }
    purchaseObject->SetActive(!isForVideos);
    if (isForVideos)
        return adHandler->Show(inAppId, [this] { OnAdWatchedSuccessfully(); });
    if (adHandler)
        adHandler->GetObject().SetActive(false);
    const std::string price =
        BillingManager::IsBillingConnected() ? BillingManager::GetPrice(inAppId) : std::string();
    priceText->Set(price.empty() ? TextStrings::Get(rowIds::ID_BUY) : price);
}

void ThemePackContents::Purchase() {
    if (!BuyDialog::Instance()->ShowEnableBilling(false))
        BillingManager::Instance()->Purchase(IAP_Id, "Shop_" + IAP_Id);
}

// --- The pop-up

void ThemePackUI::Describe(Members& m) {
    ThemePackContents::Describe(m);
    m.Add("boosterInfoUI", &ThemePackUI::boosterInfoUI).Required();
    m.Operation("Close", &ThemePackUI::Close);
    m.Operation("OpenBoosterInfo", &ThemePackUI::OpenBoosterInfo);
    m.Operation("HideBoosterInfo", &ThemePackUI::HideBoosterInfo);
}

Ref<ThemePackUI> ThemePackUI::ShowThemePopup(int variant) {
    const std::string name = Seasons().GetThemeName() + "Pack" + std::to_string(variant + 1);
    const Ref<Object> copy = MapPopUps::Show(PopUpAssetLoader::GetSpecialThemePopup(name));
    if (!copy)
        return nullptr;
    const Ref<ThemePackUI> offer = copy->Get<ThemePackUI>();
    offer->Show(Seasons().GetThemePackBillingId());
    return offer;
}

void ThemePackUI::Show(const std::string& inAppId) {
    BillingManager::ProductAwarded.Add(this, &ThemePackUI::PurchaseSuccess);
    ShowProduct(inAppId);
    SeasonalPackManager::SetPackSeen(SeasonalPackManager::HALLOWEEN);
}

void ThemePackUI::Close() {
    BillingManager::ProductAwarded.Remove(this, &ThemePackUI::PurchaseSuccess);
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

// --- In the shop

void ThemePackStore::Describe(Members& m) {
    ThemePackContents::Describe(m);
    ORBRUSH_REQUIRED(m, ThemePackStore, timeText, picture);
}

void ThemePackStore::OnEnabled() {
    BillingManager::ProductAwarded.Add(this, &ThemePackStore::PurchaseSuccess);
    ShowProduct(Seasons().GetThemePackBillingId());
    picture->sprite = IconOfOffer();
}

void ThemePackStore::OnStep() {
    if (!Seasons().IsPackLive())
        return GetObject().GetParent()->SetActive(false); // with the room that it takes
    ShowTimeLeft(timeText, Seasons().CurrentPackRemaingTime());
}

void ThemePackStore::PurchaseSuccess(const std::string& productId) {
    if (productId == IAP_Id)
        GetObject().GetParent()->SetActive(false);
}

void ThemePackStore::OnAdWatchedSuccessfully() {
    GetObject().GetParent()->SetActive(false);
    GetObject().Destroy();
}

// --- On the map

void ThemePackBtn::JoinMap() {
    MapRoom::Join({.button = "shop/ThemePackButton", .group = MapGroup::Offer});
    ShowAdPopup::Ask(MapStep::ThemePack, OfferThemePack);
}

void ThemePackBtn::OnStarted() {
    MapEventButton::OnStarted();
    SeasonalPackManager::onThemeChange.Add(this, &ThemePackBtn::Set);
    Set();
}

void ThemePackBtn::Set() {
    GetObject().SetActive(Seasons().IsPackLive());
    if (!Seasons().IsPackLive())
        return;
    state->picture->sprite = IconOfOffer();
    ZibUpdate();
}

void ThemePackBtn::ZibUpdate() {
    if (Seasons().IsPackLive())
        state->ShowLabel(ZibExtensions::ToZibString(Seasons().CurrentPackRemaingTime()));
    else
        GetObject().SetActive(false);
}

void ThemePackBtn::OnClick() {
    MapEventButton::OnClick();
    ThemePackUI::ShowThemePopup(Seasons().GetThemePackVariant());
    ZibFirebaseAnalytics::SendButtonHit("ThemePack", "MapButton");
}

} // namespace orbrush
