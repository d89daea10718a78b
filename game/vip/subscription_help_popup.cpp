#include "game/vip/subscription_help_popup.h"

#include "engine/draw/pictures.h"
#include "game/economy/subscription_manager.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/vip/vip_time_left.h"

namespace orbrush {
namespace {

const ComponentName<SubscriptionHelpPopUp> HELP_POP_UP("SubscriptionHelpPopUp");

constexpr const char* PLAN = BillingManager::Ids::GOLDEN_SUBSCRIPTION;

void Ask(const std::string& text, std::vector<DialogAnswer> answers) {
    ZibDialog::Instance()->Show({.text = text,
                                 .title = TextStrings::Get(rowIds::ID_VIP_ACCESS),
                                 .buttonsText = std::move(answers),
                                 .showClose = true,
                                 .icon = App().pictures->Find("vip/emblem")});
}

void Cancel() {
    App().Service<AppStore>().CancelSubscription(ZibBillingExtensions::Sku(PLAN));
    SubscriptionManager::Instance()->RefreshPause();
    Ask(TextStrings::Get(rowIds::ID_VIP_CANCELLED) + "\n\n" + VipTimeLeft::Words(),
        {TextStrings::Get(rowIds::ID_OK)});
}

} // namespace

void SubscriptionHelpPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SubscriptionHelpPopUp, costTxt, cancelButton);
    m.Operation("Close", &SubscriptionHelpPopUp::Close);
    m.Operation("CancelSubscription", &SubscriptionHelpPopUp::CancelSubscription);
}

void SubscriptionHelpPopUp::Show() {
    SubscriptionManager::OnSubscriptionExpired.Add(this, &SubscriptionHelpPopUp::ShowButton);
    costTxt->Set(TextStrings::GetFmt(rowIds::ID_COST, BillingManager::GetPriceForSubscription(PLAN)));
    ShowButton();
}

void SubscriptionHelpPopUp::ShowButton() {
    cancelButton->SetActive(SubscriptionManager::IsSubscribed());
}

void SubscriptionHelpPopUp::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

void SubscriptionHelpPopUp::CancelSubscription() {
    Ask(TextStrings::Get(rowIds::ID_VIP_CANCEL_QUESTION),
        {TextStrings::Get(rowIds::ID_NO), {TextStrings::Get(rowIds::ID_YES), Cancel}});
}

} // namespace orbrush
