#include "game/map/room/map_event_button.h"

#include "game/core/update_manager.h"
#include "game/map/room/map_button_state.h"

namespace orbrush {
namespace {

const ComponentName<MapEventButton> MAP_EVENT_BUTTON("MapEventButton");

constexpr float TICK = 1; // seconds of real time

} // namespace

void MapEventButton::OnStarted() {
    ZibButtonInteractable::OnStarted();
    state = GetObject().Get<MapButtonState>();
    updaterId = ZibUpdateManager::Register(this, TICK, true);
}

void MapEventButton::OnDestroyed() {
    updaterId = ZibUpdateManager::DeRegister(updaterId);
    ZibButtonInteractable::OnDestroyed();
}

void MapEventButton::ZibUpdateTick() {
    if (GetObject().IsActiveInTree())
        ZibUpdate();
}

bool MapEventButton::ShowWhile(bool isLive) {
    GetObject().SetActive(isLive);
    return isLive;
}

} // namespace orbrush
