#include "game/level/ending/continue_offer.h"

#include "engine/object/component_type.h"
#include "game/economy/app_config.h"
#include "game/economy/paid_continues.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<ContinueOffer> CONTINUE_OFFER("ContinueOffer");

void ContinueOffer::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ContinueOffer, pay, freeContinueBtn, buySubscriptionBtn, iapObject, freeContinueText,
                     iapBallsText, iapGemsText, iapPriceText);
}

/// What costs nothing comes first.
void ContinueOffer::StandAbovePrice(bool on) {
    const int own = GetObject().SiblingIndex(), price = pay->SiblingIndex();
    if (on != own < price)
        GetObject().SetSiblingIndex(price);
}

/// Without a store the offer stands, too: who presses it is told why nothing can be bought.
void ContinueOffer::Show(int freeContinues, bool isVIP) {
    const bool isFree = freeContinues > 0, hasStore = BillingManager::IsBillingConnected(),
               isForVIP = isVIP && hasStore;
    freeContinueBtn->SetActive(isFree);
    buySubscriptionBtn->SetActive(!isFree && isForVIP);
    iapObject->SetActive(!isFree && !isForVIP);
    StandAbovePrice(isFree);
    iapBallsText->Set("+" + std::to_string(AppConfig::CONTINUE_BALLS));
    iapGemsText->Set("+" + std::to_string(PaidContinues::GEMS));
    if (isFree)
        freeContinueText->Set(TextStrings::GetFmt(rowIds::ID_ONE_FREE_CONTINUE, freeContinues));
    else
        iapPriceText->Set(hasStore ? BillingManager::GetPrice(BillingManager::Ids::LEVEL_CONTINUE)
                                   : TextStrings::Get(rowIds::ID_BUY));
}

} // namespace orbrush
