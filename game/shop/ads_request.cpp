#include "game/shop/ads_request.h"

#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/unlock_manager.h"
#include "game/map/show_ad_popup.h"
#include "game/services/adv_manager.h"
#include "game/services/billing/product_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {
namespace {

const ComponentName<ShowAdsRequestUI> ADS_REQUEST("ShowAdsRequestUI");

constexpr int BREAKS = 3; // that the player has sat through

/// Never twice: after that, breaks come without a question.
bool IsDueBeforeBreak() {
    return !App().obscuredStore->GetBool(ShowAdsRequestUI::SHOWN) &&
           AdvManager::InterstitialClosedCount() >= BREAKS;
}

void AskBeforeBreak() {
    AdvManager::SetInterstitialClosedCount(0);
    ShowAdsRequestUI::Show(ShowAdsRequestUI::Origin::AdLevel);
}

void FollowAnswer(const std::string& answer) {
    const MapOffers::Offer& advertisement = ShowAdPopup::Offers().advertisement;
    if (answer == ShowAdsRequestUI::PURCHASE)
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, ShowAdsRequestUI::SHOW_ADS);
    else if (advertisement.Exists())
        advertisement.show();
}

} // namespace

void ShowAdsRequestUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &ShowAdsRequestUI::tweener).Required();
    m.Operation("ShowAds", &ShowAdsRequestUI::ShowAds);
    m.Operation("Purchase", &ShowAdsRequestUI::Purchase);
}

void ShowAdsRequestUI::JoinMap() {
    ShowAdPopup::Offers().beforeAdvertisement = {.isAvailable = IsDueBeforeBreak, .show = AskBeforeBreak};
    TesterCommands::Add({.group = "Ads",
                         .name = "Ask first",
                         .run = [] { Show(Origin::WelcomePopup); },
                         .page = TesterPage::Makers,
                         .closesConsole = true});
}

void ShowAdsRequestUI::Show(Origin origin) {
    const Ref<Object> copy = PopUps::Show(ZibAssetBundleManager::Instance()->GetPopUp2("AdsRequestUI"));
    if (!copy)
        return;
    const Ref<ShowAdsRequestUI> request = copy->Get<ShowAdsRequestUI>();
    request->TargetPurchaseLocation = origin == Origin::WelcomePopup ? Target::WelcomePopup : Target::Shop;
    request->Closed.Add(FollowAnswer);
    App().obscuredStore->SetBool(SHOWN, true);
    UnlockManager::Instance()->LastAdRequestTime = App().DeviceTime();
}

void ShowAdsRequestUI::WelcomePackRefused() {
    constexpr double GAP_MINUTES = 30;
    PreferenceStore& saves = *App().obscuredStore;
    const TimeSpan sinceLast = App().DeviceTime() - UnlockManager::Instance()->LastAdRequestTime;
    if (saves.GetBool(SHOWN_AFTER_WELCOME) || sinceLast < TimeSpan::FromMinutes(GAP_MINUTES) ||
        SeasonalPackManager::IsPackPurchased(SeasonalPackManager::WELCOME) || !ShowAdPopup::HasInstance())
        return;
    const MapOffers& offers = ShowAdPopup::Offers();
    const bool isPremium = offers.premiumFactor && offers.premiumFactor() >= 1;
    const int breaks = AdvManager::InterstitialClosedCount();
    if (!isPremium && breaks > 0 && breaks % BREAKS == 0)
        Show(Origin::WelcomePopup);
    saves.SetBool(SHOWN_AFTER_WELCOME, true);
}

void ShowAdsRequestUI::Answer(const std::string& answer) {
    Closed(answer);
    tweener->CloseDestroy();
}

void ShowAdsRequestUI::ShowAds() {
    Answer(SHOW_ADS);
}

void ShowAdsRequestUI::Purchase() {
    Answer(PURCHASE);
    if (TargetPurchaseLocation == Target::WelcomePopup)
        BuyDialog::Instance()->BuyItem(ProductIds::WELCOME_PACK, "", "", false, SHOW_ADS);
}

} // namespace orbrush
