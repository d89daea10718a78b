#include "game/events/star_duel/star_duel_button.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/core/extensions.h"
#include "game/events/star_duel/duel_look.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/events/star_duel/star_duel_pop_up.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/players/avatar_setter.h"
#include "game/players/player_card.h"
#include "game/players/profile_handler.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<StarDuelButton> BUTTON("StarDuelButton");
const ComponentName<DuelPanel> PANEL("DuelPanel");

} // namespace

void StarDuelButton::OnStarted() {
    MapEventButton::OnStarted();
    StarDuelController::OnEventStart.Add(this, &StarDuelButton::SetEventData);
    StarDuelController::OnEventEnd.Add(this, &StarDuelButton::SetEventData);
    SetEventData();
}

void StarDuelButton::SetEventData() {
    if (!ShowWhile(Duel().IsEventLive()))
        return;
    state->picture->sprite = DuelLook::SignOf(Duel().Event_Type());
    state->ShowLabel(ZibExtensions::ToZibString(Duel().GetRemainingTime()));
}

void StarDuelButton::ZibUpdate() {
    SetEventData();
}

void StarDuelButton::OnClick() {
    MapEventButton::OnClick();
    if (!Duel().IsEventLive())
        return;
    StarDuelProgressPopUp::Open(StarDuelProgressPopUp::View::Progress);
    ZibFirebaseAnalytics::SendButtonHit("StarDuel", "MapButton", "Event");
}

// --- On the page of the events

void DuelPanel::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DuelPanel, look, title, time, myStars, opponentStars, me, opponent);
    m.Operation("Open", &DuelPanel::Open);
}

void DuelPanel::OnEnabled() {
    ZibUpdater::OnEnabled();
    const bool isAboutPins = Duel().Event_Type() == StarDuel::EventType::GoldPinDuel;
    title->Set(TextStrings::Get(isAboutPins ? rowIds::ID_GOLD_PIN_DUEL : rowIds::ID_STAR_DUEL));
    look->Show(Duel().Event_Type());
    me->SetIconFromId(ProfileHandler::Instance()->GetCard().face);
    opponent->SetIconFromId(Duel().Opponent().AvtaarId);
    myStars->Set(std::to_string(Duel().PlayerStars()));
    opponentStars->Set(std::to_string(Duel().OpponentStars()));
    ZibUpdate();
}

void DuelPanel::ZibUpdate() {
    ShowTimeLeft(time, Duel().GetRemainingTime());
}

void DuelPanel::Open() {
    if (Duel().IsEventLive())
        MapUI::Instance()->OnMap([] { StarDuelProgressPopUp::Open(StarDuelProgressPopUp::View::Progress); });
}

} // namespace orbrush
