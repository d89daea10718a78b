#include "game/vip/subscription_store.h"

#include "game/economy/subscription_manager.h"
#include "game/services/billing_manager.h"
#include "game/ui/text/zib_text.h"
#include "game/vip/subscription_buy_popup.h"
#include "game/vip/vip_screens.h"

namespace orbrush {

static const ComponentName<SubscriptionStore> SUBSCRIPTION_STORE("SubscriptionStore");

void SubscriptionStore::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SubscriptionStore, goBecomeVIP, goSubscribed);
    m.Add("price", &SubscriptionStore::price);
    m.Operation("BuyVIPAccess", &SubscriptionStore::BuyVIPAccess);
}

void SubscriptionStore::OnEnabled() {
    SubscriptionManager::OnSubscriptionPurchased.Add(this, &SubscriptionStore::SetButtons);
    SubscriptionManager::OnSubscriptionExpired.Add(this, &SubscriptionStore::SetButtons);
    BillingManager::BillingLoaded.Add(this, &SubscriptionStore::SetButtons);
    SetButtons();
}

void SubscriptionStore::SetButtons() {
    const bool isActive = SubscriptionManager::IsGoldenSubscriptionActive();
    goBecomeVIP->SetActive(!isActive);
    goSubscribed->SetActive(isActive);
    if (price)
        price->Set(SubscriptionBuyPopUp::Price());
}

void SubscriptionStore::BuyVIPAccess() {
    VipScreens::ShowSubscriptionBuyPopUp("store");
}

} // namespace orbrush
