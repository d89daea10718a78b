#include "game/map/room/map_event_button.h"

#include "game/core/update_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/services/config/fire_config.h"
#include "game/services/constants.h"

namespace orbrush {
namespace {

const ComponentName<MapEventButton> MAP_EVENT_BUTTON("MapEventButton");
const ComponentName<MapEventButtonHandler> MAP_EVENT_BUTTON_HANDLER("MapEventButtonHandler");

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
    const Ref<MapEventButtonHandler> room = MapEventButtonHandler::Instance();
    isLive ? room->ShowBtn(this, &GetObject()) : room->HideBtn(this, &GetObject());
    return isLive;
}

bool MapEventButton::IgnoreClick() const {
    return Constants::Levels::IsMap();
}

bool MapEventButtonHandler::CanShowButtonBeforeUnlock() const {
    return ZibFireConfig::CAN_SHOW_LOCKED_BUTTON;
}

void MapEventButtonHandler::ShowBtn(Ref<MapEventButton>, Ref<Object> toShow) {
    toShow->SetActive(true);
}

void MapEventButtonHandler::HideBtn(Ref<MapEventButton>, Ref<Object> toShow) {
    toShow->SetActive(false);
}

} // namespace orbrush
