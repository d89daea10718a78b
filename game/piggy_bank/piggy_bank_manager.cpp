#include "game/piggy_bank/piggy_bank_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/services/billing_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr int BEFORE_THE_END = 3600; // seconds, when a full bank reminds of itself

bool IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= PiggyBankManager::PIGGY_BANK_BUTTON_LEVEL;
}

} // namespace

// --- The record

void PiggyBankModel::Describe(Members& m) {
    m.Add("StartDate", &PiggyBankModel::StartTime);
    m.Add("EndDate", &PiggyBankModel::EndTime);
    m.Add("Coins", &PiggyBankModel::Coins);
    m.Add("piggyUnlockPopUpShown", &PiggyBankModel::piggyUnlockPopUpShown);
    m.Add("piggyFullPopUpShown", &PiggyBankModel::piggyFullPopUpShown);
    m.Add("piggyEventEndPopUpShown", &PiggyBankModel::piggyEventEndPopUpShown);
}

void PiggyBankModel::Initialize() {
    *this = {};
    StartTime = ZibUnbiasedTime::UtcNow();
    EndTime = StartTime + TimeSpan::FromHours(PiggyBankManager::EVENT_TIMER_HOUR);
}

bool PiggyBankModel::IsEnded() const {
    return EndTime < ZibUnbiasedTime::UtcNow();
}

// --- What there is

bool PiggyBankManager::CanPurchaseOldPiggyDeal() const {
    return IsUnlocked() && IsPiggyPurchaseValid() && model->IsEnded() && !model->piggyEventEndPopUpShown;
}

bool PiggyBankManager::CanStart() const {
    return IsUnlocked() && !IsPiggyLive() && !CanPurchaseOldPiggyDeal() &&
           ZibEventManager::Instance()->IsReady(PIGGY_READY_KEY, true);
}

int PiggyBankManager::GetMinimumRequiredCoins() {
    return BillingManager::GetMinimumPiggyCoinToBreak();
}

int PiggyBankManager::GetMaximumPiggyCoins() {
    return BillingManager::GetMaximumPiggyCoinToBreak();
}

// --- From event to event

/// An event that is live goes on, whatever the player opens first.
void PiggyBankManager::Init() {
    model.KeepFor(*this);
    if (model && model->piggyEventEndPopUpShown) // older versions kept what was declined
        model->Coins = 0;
    ItemManager::GemsSpend.Add(this, &PiggyBankManager::AddCoins);
    reminder.KeepFor(*this);
}

void PiggyBankManager::Initialize() {
    if (!IsUnlocked() || IsPiggyLive() || CanPurchaseOldPiggyDeal())
        return;
    model.emplace().Initialize();
    NetCoinsAdded = 0;
    reminder.Cancel();
    model.Save();
    OnPiggyEventStart();
}

void PiggyBankManager::SetPiggyUnlockStatus() {
    if (!model)
        return;
    model->piggyUnlockPopUpShown = true;
    model.Save();
}

void PiggyBankManager::SetPiggyFullPopUpShown() {
    model->piggyFullPopUpShown = true;
    model.Save();
}

void PiggyBankManager::SetPiggyEndPopUpShown() {
    App().obscuredStore->Together([&] {
        model->piggyEventEndPopUpShown = true;
        EmptyPiggyBank();
        ZibEventManager::Instance()->ResetRegisterEventHours(PIGGY_READY_KEY, EVENT_GAP_TIMER_HOUR);
    });
}

// --- Its coins

/// Less than none was spent when something comes back that was not used: then its share goes, too.
void PiggyBankManager::AddCoins(int coinsSpent) {
    if (!IsPiggyLive() || coinsSpent == 0)
        return;
    const float before = model->Coins;
    model->AddCoins(float(coinsSpent) * float(GetRate()) / 100);
    model->Coins = std::clamp(model->Coins, 1.0f, float(GetMaximumPiggyCoins()));
    NetCoinsAdded = std::max(0, NetCoinsAdded + int(model->Coins - before));
    model.Save();
    if (IsPiggyFull() && !reminder.IsPending())
        reminder.Schedule();
}

void PiggyBankManager::OnPiggyPurchaseSuccess() {
    if (CanPurchaseOldPiggyDeal())
        SetPiggyEndPopUpShown();
    model->Coins = 0;
    model->piggyFullPopUpShown = false;
    NetCoinsAdded = 0;
    reminder.Cancel();
    model.Save();
    OnPiggyBankPurchased();
}

void PiggyBankManager::EmptyPiggyBank() {
    model->Coins = 0;
    model.Save();
}

int PiggyBankManager::ScheduleNotification() {
    const int seconds = int(GetTimeRemaining().TotalSeconds()) - BEFORE_THE_END;
    return IsPiggyLive() && IsPiggyFull() && seconds > 0
               ? LocalNotifications::Instance()->SchedulePiggyBank(seconds)
               : LocalNotifications::NONE;
}

} // namespace orbrush
