#include "game/vip/subscription_buy_popup.h"

#include "game/economy/buy_dialog.h"
#include "game/economy/subscription_manager.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/vip/subscription_perk_list.h"
#include "game/vip/vip_reports.h"
#include "game/vip/vip_screens.h"

namespace orbrush {

static const ComponentName<SubscriptionBuyPopUp> BUY_POP_UP("SubscriptionBuyPopUp");

void SubscriptionBuyPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SubscriptionBuyPopUp, goldenPlanPriceTxt, goldenPlanBuyBtn, goldenPlanActivatedBtn,
                     items);
    m.Operation("BuyGoldenPlan", &SubscriptionBuyPopUp::BuyGoldenPlan);
    m.Operation("ShowSubscriptionHelpPopUp", &SubscriptionBuyPopUp::ShowSubscriptionHelpPopUp);
    m.Operation("ClosePopUp", &SubscriptionBuyPopUp::ClosePopUp);
}

void SubscriptionBuyPopUp::ShowPopUp(const std::string& source) {
    clickSource = source;
    SubscriptionManager::OnSubscriptionPurchased.Add(this, &SubscriptionBuyPopUp::OnPlanPurchase);
    SubscriptionManager::OnSubscriptionExpired.Add(this, &SubscriptionBuyPopUp::ShowGoldenPlan);
    goldenPlanPriceTxt->Set(Price());
    SetData();
    ShowGoldenPlan();
    Report("View");
}

std::string SubscriptionBuyPopUp::Price() {
    const std::string price =
        BillingManager::IsBillingConnected()
            ? BillingManager::GetPriceForSubscription(BillingManager::Ids::GOLDEN_SUBSCRIPTION)
            : "";
    return price.empty() ? TextStrings::Get(rowIds::ID_BUY) : price;
}

void SubscriptionBuyPopUp::SetData() {
    SubscritionUIData data = SubscritionUIData::Read();
    const std::vector<SubscriptionUIRewardData>& perks = data.GetItems();
    for (size_t i = 0; i < items.size() && i < perks.size(); ++i)
        items[i]->Show(perks[i]);
}

void SubscriptionBuyPopUp::ShowGoldenPlan() {
    const bool isActive = SubscriptionManager::IsGoldenSubscriptionActive();
    goldenPlanBuyBtn->SetActive(!isActive);
    goldenPlanActivatedBtn->SetActive(isActive);
}

void SubscriptionBuyPopUp::Report(const std::string& result) const {
    SendSubscriptionPopupEvent(result, int(SUBSCRIPTION_VERSION), clickSource);
}

void SubscriptionBuyPopUp::BuyGoldenPlan() {
    if (BuyDialog::Instance()->ShowEnableBilling(false))
        return;
    SendSubscriptionEvent("Buy");
    Report("Buy");
    BillingManager::Instance()->PurchaseGoldenSubscription("SubscriptionPopUp");
}

void SubscriptionBuyPopUp::OnPlanPurchase() {
    ShowGoldenPlan();
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

void SubscriptionBuyPopUp::ShowSubscriptionHelpPopUp() {
    VipScreens::ShowSubscriptionHelpPopUp();
}

void SubscriptionBuyPopUp::ClosePopUp() {
    SendSubscriptionEvent("Close");
    Report("Close");
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
