#include "game/vip/vip_screens.h"

#include "game/economy/subscription_manager.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/services/billing_manager.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/vip/free_rewards_popup.h"
#include "game/vip/subscription_buy_popup.h"
#include "game/vip/subscription_help_popup.h"

namespace orbrush {
namespace {

/// Stands above the map and above levels, and goes with the one over which it was opened.
template <class PopUp> Ref<PopUp> Open(const std::string& name) {
    const Ref<Object> copy = PopUps::Show(PopUpAssetLoader::GetSubscriptionPopUp(name));
    const Ref<PopUp> popUp = copy->Get<PopUp>();
    App().scenes.Loaded.Add(&*popUp, [copy](Scene&, bool isAdded) {
        if (!isAdded && copy)
            copy->Destroy();
    });
    return popUp;
}

ShowAdPopup::Wait OfferSubscription() {
    if (!SubscriptionManager::Instance()->CanShowBuyPopUp() || !BillingManager::IsBillingConnected())
        return ShowAdPopup::NOTHING;
    const Ref<Object> offer = VipScreens::ShowSubscriptionBuyPopUp("store");
    SubscriptionManager::Instance()->BuyPopUpShown();
    return ShowAdPopup::UntilClosed(offer);
}

ShowAdPopup::Wait GiveFreeReward() {
    return SubscriptionManager::Instance()->IsFreeRewardReady()
               ? ShowAdPopup::UntilClosed(VipScreens::ShowFreeRewardsPopUp())
               : ShowAdPopup::NOTHING;
}

} // namespace

void VipScreens::Join() {
    MapRoom::Join({.button = "subscription/SubscriptionBuyButton", .group = MapGroup::Offer});
    ShowAdPopup::Ask(MapStep::SubscriptionOffer, OfferSubscription);
    ShowAdPopup::Ask(MapStep::SubscriptionReward, GiveFreeReward);
    SubscriptionManager::BuyPopUpWanted.Add(
        [](const std::string& source) { ShowSubscriptionBuyPopUp(source); });
    SubscriptionManager::OnSubscriptionPurchased.Add([] {
        if (SubscriptionManager::Instance()->IsFreeRewardReady())
            ShowFreeRewardsPopUp();
    });
}

Ref<Object> VipScreens::ShowSubscriptionBuyPopUp(const std::string& source) {
    const auto popUp = Open<SubscriptionBuyPopUp>("SubscriptionPopUp_V1");
    popUp->ShowPopUp(source);
    return &popUp->GetObject();
}

Ref<Object> VipScreens::ShowFreeRewardsPopUp() {
    if (!ShowAdPopup::HasInstance())
        return nullptr;
    const auto popUp = Open<SubscriptionFreeRewardsPopUp>("SubscriptionFreeRewards");
    popUp->Show();
    return &popUp->GetObject();
}

Ref<Object> VipScreens::ShowSubscriptionHelpPopUp() {
    const auto popUp = Open<SubscriptionHelpPopUp>("SubscriptionHelpPopUp");
    popUp->Show();
    return &popUp->GetObject();
}

} // namespace orbrush
