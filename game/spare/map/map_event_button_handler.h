#pragma once

#include "game/map/room/map_event_button.h"
#include "game/services/config/fire_config.h"

namespace orbrush {

/// Shows and hides the events' buttons on the map. They do so themselves today (see
/// MapEventButton::ShowWhile).
struct MapEventButtonHandler {
    static bool CanShowButtonBeforeUnlock() { return ZibFireConfig::CAN_SHOW_LOCKED_BUTTON; }
    static void ShowBtn(const Ref<MapEventButton>&, const Ref<Object>& toShow) { toShow->SetActive(true); }
    static void HideBtn(const Ref<MapEventButton>&, const Ref<Object>& toShow) { toShow->SetActive(false); }
};

} // namespace orbrush
