#include "game/events/dice_roll/dice_roll_event_map_button.h"

#include "engine/object/component_type.h"
#include "game/economy/dice_tickets.h"
#include "game/events/dice_roll/dice_roll_event_manager.h"
#include "game/events/dice_roll/dice_roll_event_ui_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {
const ComponentName<DiceRollEventMapButton> BUTTON("DiceRollEventMapButton");
const ComponentName<DiceRollEventMapIcon> ICON("DiceRollEventMapIcon");
} // namespace

void DiceRollEventMapButton::OnStarted() {
    MapEventButton::OnStarted();
    DiceTickets::Changed.Add(this, &DiceRollEventMapButton::SetTicketText);
    SetTicketText();
    ShowWhile(DiceRollEventManager::CanStartEvent());
}

void DiceRollEventMapButton::SetTicketText() {
    state->ShowLabel(std::to_string(DiceTickets::Count()));
}

void DiceRollEventMapButton::OnClick() {
    MapEventButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("DiceRoll", "MapButton", "Event");
    if (DiceRollEventUIManager::WasShown(DiceRollLesson::Entry))
        DiceRollEventUIManager::GenerateGameplayPopup();
    else
        DiceRollEventUIManager::GenerateEventUnlockPopup();
}

void DiceRollEventMapIcon::OnClick() {
    ZibButtonInteractable::OnClick();
    ZibToast::Instance()->ShowAtOnce(
        TextStrings::GetFmt(rowIds::ID_DICEROLLTOAST_ONMAP,
                            DiceRollEventManager::Instance()->GetNextLevelForDiceRollTicket()),
        2);
}

} // namespace orbrush
