#include "game/economy/paid_continues.h"

#include "engine/store/obscured_store.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/billing_manager.h"

namespace orbrush {
namespace {

constexpr const char* PP_COUNT = "ContinueUI.PaidContinues";

void Add(int count) {
    App().obscuredStore->SetInt(PP_COUNT, PaidContinues::Count() + count);
}

} // namespace

void PaidContinues::Join() {
    BillingManager::GiveBy(BillingManager::Ids::LEVEL_CONTINUE, [](const ZibPurchaseEventArgs&) {
        Add(1);
        GiftManager::Instance()->AddGems(GEMS, ReasonLabel::LevelContinuePurchase);
    });
}

int PaidContinues::Count() {
    return App().obscuredStore->GetInt(PP_COUNT);
}

void PaidContinues::Use() {
    Add(-1);
}

void PaidContinues::GiveBack(int count) {
    Add(count);
}

} // namespace orbrush
