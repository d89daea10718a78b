#include "game/events/endless_treasure/endless_treasure_btn.h"

#include "game/core/extensions.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<EndlessTreasureBtn> BUTTON("EndlessTreasureBtn");
const ComponentName<EndlessTreasureCard> CARD("EndlessTreasureCard");

} // namespace

// --- On the map

void EndlessTreasureBtn::OnStarted() {
    MapEventButton::OnStarted();
    ZibUpdate();
}

void EndlessTreasureBtn::ZibUpdate() {
    state->ShowLabel(ZibExtensions::ToZibString(Treasure().RemainingTime()));
}

void EndlessTreasureBtn::OnClick() {
    MapEventButton::OnClick();
    Treasure().ShowPopUp();
    ZibFirebaseAnalytics::SendButtonHit("Endless", "MapButton", "Event");
}

// --- On the page

void EndlessTreasureCard::Describe(Members& m) {
    Component::Describe(m);
    m.Add("timerText", &EndlessTreasureCard::timerText).Required();
    m.Operation("Open", &EndlessTreasureCard::Open);
}

void EndlessTreasureCard::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void EndlessTreasureCard::ZibUpdate() {
    ShowTimeLeft(timerText, Treasure().RemainingTime());
}

void EndlessTreasureCard::Open() {
    MapUI::Instance()->OnMap([] { Treasure().ShowPopUp(); });
}

} // namespace orbrush
