#include "game/events/dice_roll/dice_roll_event_gameplay_popup.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/net/reachability.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/unlock_manager.h"
#include "game/events/dice_roll/dice_roll_event_gameplay_manager.h"
#include "game/events/dice_roll/dice_roll_event_ui_manager.h"
#include "game/map/level_select_controller.h"
#include "game/services/adv_manager.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

using Screens = DiceRollEventUIManager;

const ComponentName<DiceRollEventGameplayPopup> POP_UP("DiceRollEventGameplayPopup");
// Seconds.
constexpr float OPENS = 0.5f, TICKET_FLIES = 0.5f, BEFORE_FREE_THROW = 0.5f, BEFORE_LEAVE_HINT = 1;

/// Also when a video follows. What was never shown before comes a frame later.
Routine UntilAnswered(Ref<Object> popUp) {
    co_await Until([popUp] { return !popUp || popUp->IsActiveInTree(); });
    co_await Until(
        [popUp] { return !(popUp && popUp->IsActiveInTree()) && !AdvManager::IsAdRequestInProgress(); });
}

Ref<DiceRollEventGameplayPopup> Find() {
    const Ref<DiceRollEventGameplayPopup> popUp = App().world.Find<DiceRollEventGameplayPopup>();
    return popUp && popUp->GetObject().IsActiveInTree() ? popUp : nullptr;
}

} // namespace

void DiceRollEventGameplayPopup::Describe(Members& m) {
    using Self = DiceRollEventGameplayPopup;
    Component::Describe(m);
    m.Add("planeTweener", &Self::planeTweener).Required();
    m.Add("gameplayManager", &Self::gameplayManager).Required();
    m.Add("ticketText", &Self::ticketText).Required();
    m.Add("ticketAnimator", &Self::ticketAnimator).Required();
    m.Add("playButton", &Self::playButton).Required();
    m.Add("tutorialObjectDiceRoll", &Self::tutorialObjectDiceRoll).Required();
    m.Add("tutorialObjectLeave", &Self::tutorialObjectLeave).Required();
    m.Operation("OnDiceRollButton", &Self::OnDiceRollButton);
    m.Operation("OnInfoClick", &Self::OnInfoClick);
    m.Operation("OnLeaveButton", &Self::OnLeaveButton);
}

bool DiceRollEventGameplayPopup::IsOpen() {
    return bool(Find());
}

void DiceRollEventGameplayPopup::Leave() {
    if (const Ref<DiceRollEventGameplayPopup> popUp = Find())
        popUp->planeTweener->Close();
}

// --- Coming and going

void DiceRollEventGameplayPopup::OnEnabled() {
    DiceTickets::Changed.Add(this, &DiceRollEventGameplayPopup::SetTicketText);
    SetTicketText();
    if (ZibToast::HasInstance())
        ZibToast::Instance()->page = &GetObject();
    for (const Ref<Object>& hidden : {ticketAnimator, tutorialObjectDiceRoll, tutorialObjectLeave})
        hidden->SetActive(false);
    isFreeAgainDiceRollAvailable = true;
    StartRoutine(Open());
}

void DiceRollEventGameplayPopup::OnDisabled() {
    DiceTickets::Changed.Remove(this, &DiceRollEventGameplayPopup::SetTicketText);
    StopRoutines();
}

/// The first visit begins with what the stalls bring.
Routine DiceRollEventGameplayPopup::Open() {
    SetButtonDisable(true);
    co_await NextFrame(); // everything is in its place
    gameplayManager->Begin();
    AdvManager::HasRewardedVideo(); // has one loaded, should there be a six
    co_await Seconds(OPENS);
    if (!Screens::WasShown(DiceRollLesson::Stalls)) {
        co_await UntilAnswered(Screens::GenerateInfoPopup());
        Screens::NoteShown(DiceRollLesson::Stalls);
    }
    if (!Screens::WasShown(DiceRollLesson::Throw)) {
        Screens::NoteShown(DiceRollLesson::Throw);
        tutorialObjectDiceRoll->SetActive(true);
    }
    SetButtonDisable(false);
}

/// Who follows the hand out of here is led to the next level, which may bring a ticket.
void DiceRollEventGameplayPopup::OnLeaveButton() {
    if (isButtonDisable)
        return;
    SetButtonDisable(true);
    const bool isLed = tutorialObjectLeave->IsActive() || tutorialObjectDiceRoll->IsActive();
    planeTweener->Close([isLed] {
        if (isLed)
            LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
    });
}

void DiceRollEventGameplayPopup::OnInfoClick() {
    if (!isButtonDisable)
        Screens::GenerateInfoPopup();
}

void DiceRollEventGameplayPopup::SetButtonDisable(bool on) {
    isButtonDisable = on;
    playButton->SetInteractable(!on);
}

void DiceRollEventGameplayPopup::SetTicketText() {
    ticketText->Set(std::to_string(DiceTickets::Count()));
}

// --- A throw

void DiceRollEventGameplayPopup::OnDiceRollButton() {
    if (isButtonDisable)
        return;
    tutorialObjectDiceRoll->SetActive(false);
    if (!DiceThrow::CanPay()) {
        Screens::GenerateTicketPurchasePopup();
        return;
    }
    if (!DiceThrow::IsFree())
        StartRoutine(SpendTicket());
    StartRoutine(Throw(DiceThrow::Pay()));
}

void DiceRollEventGameplayPopup::DiceRollTestTool(int value) {
    if (const Ref<DiceRollEventGameplayPopup> popUp = Find(); popUp && !popUp->isButtonDisable)
        popUp->StartRoutine(popUp->Throw(DiceThrow::Force(value)));
}

Routine DiceRollEventGameplayPopup::SpendTicket() {
    ticketAnimator->SetActive(true);
    co_await Seconds(TICKET_FLIES);
    ticketAnimator->SetActive(false);
}

Routine DiceRollEventGameplayPopup::Throw(DiceThrow thrown) {
    SetButtonDisable(true);
    const int value = thrown.value;
    co_await gameplayManager->Play(std::move(thrown));
    if (!Screens::WasShown(DiceRollLesson::FirstOffer)) {
        co_await OfferFirstTicket();
    } else if (CanOfferExtraDiceRoll(value)) {
        co_await UntilAnswered(Screens::GenerateExtraDiceRoll());
        if (DiceThrow::IsFree()) {
            isFreeAgainDiceRollAvailable = false;
            co_await Seconds(BEFORE_FREE_THROW);
            co_await Throw(DiceThrow::Pay());
            co_return;
        }
    }
    gameplayManager->WaitAndDiceActiveOrHide(true);
    SetButtonDisable(false);
}

bool DiceRollEventGameplayPopup::CanOfferExtraDiceRoll(int value) const {
    return value == 6 && isFreeAgainDiceRollAvailable && AdvManager::HasRewardedVideo() &&
           !ZibReachability::Instance()->IsOffline();
}

/// And whoever has no ticket then is shown the way to more of them.
Routine DiceRollEventGameplayPopup::OfferFirstTicket() {
    Screens::NoteShown(DiceRollLesson::FirstOffer);
    co_await UntilAnswered(Screens::GenerateRunsOutOfTicket());
    if (Screens::WasShown(DiceRollLesson::Leave))
        co_return;
    Screens::NoteShown(DiceRollLesson::Leave);
    if (DiceThrow::CanPay())
        co_return;
    co_await Seconds(BEFORE_LEAVE_HINT);
    tutorialObjectLeave->SetActive(true);
}

} // namespace orbrush
