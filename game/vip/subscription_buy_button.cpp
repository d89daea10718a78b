#include "game/vip/subscription_buy_button.h"

#include "game/economy/subscription_manager.h"
#include "game/services/reports/analytics.h"
#include "game/vip/vip_screens.h"

namespace orbrush {

static const ComponentName<SubscriptionBuyButton> BUY_BUTTON("SubscriptionBuyButton");

void SubscriptionBuyButton::OnStarted() {
    MapEventButton::OnStarted();
    for (const Notice<>* news :
         {&SubscriptionManager::OnIntroShown, &SubscriptionManager::OnSubscriptionPurchased,
          &SubscriptionManager::OnSubscriptionExpired})
        news->Add(this, &SubscriptionBuyButton::ShowBtn);
    ShowBtn();
}

void SubscriptionBuyButton::ShowBtn() {
    GetObject().SetActive(SubscriptionManager::Instance()->CanUserPurchaseToday());
}

void SubscriptionBuyButton::OnClick() {
    MapEventButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("Subscription", "MapButton");
    VipScreens::ShowSubscriptionBuyPopUp("MapIcon");
}

} // namespace orbrush
