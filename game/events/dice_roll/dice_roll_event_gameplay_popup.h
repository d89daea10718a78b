#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/events/dice_roll/dice_throw.h"

namespace orbrush {

class DiceRollEventGameplayManager;
class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// The screen of the fair: the playing field, the tickets, and the buttons around it.
class DiceRollEventGameplayPopup final : public Component {
public:
    Ref<PlaneTweener> planeTweener;
    Ref<DiceRollEventGameplayManager> gameplayManager;
    Ref<ZibText> ticketText;
    Ref<Object> ticketAnimator; // the ticket that is spent
    Ref<ZibButtonInteractable> playButton;
    Ref<Object> tutorialObjectDiceRoll, tutorialObjectLeave;

    static bool IsOpen();
    /// At once, for who goes to the shop.
    static void Leave();
    /// A tester's throw, as long as the fair is open.
    static void DiceRollTestTool(int value);

    void OnDiceRollButton();
    void OnInfoClick();
    void OnLeaveButton();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Routine Open();
    Routine Throw(DiceThrow thrown);
    Routine SpendTicket();
    Routine OfferFirstTicket();
    bool CanOfferExtraDiceRoll(int value) const;
    void SetButtonDisable(bool on);
    void SetTicketText();

    bool isButtonDisable = false;
    bool isFreeAgainDiceRollAvailable = true; // once a visit
};

} // namespace orbrush
