#include "game/events/love_tale/love_tale_button.h"

#include "engine/object/component_type.h"
#include "game/core/extensions.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/events/love_tale/love_tale_timer.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"

namespace orbrush {

static const ComponentName<LoveTaleEventOverlay> OVERLAY("LoveTaleEventOverlay");

void LoveTaleEventOverlay::OnStarted() {
    SetUnlockLevel(LoveTaleHandler::LOVE_TALE_UNLOCK_LEVEL);
    MapEventButton::OnStarted();
    LoveTaleHandler::onInitilized.Add(this, &LoveTaleEventOverlay::ZibUpdate);
    LoveTaleTimer::onTimerUpdate.Add(this, [this](const std::string&) { ZibUpdate(); });
    LoveTaleTimer::onTimerEnd.Add(this, &LoveTaleEventOverlay::ZibUpdate);
    ZibUpdate();
}

void LoveTaleEventOverlay::ZibUpdate() {
    const Ref<LoveTaleHandler> tale = LoveTaleHandler::Instance();
    if (!ShowWhile(tale->IsLoveTaleEventLive()))
        return;
    if (tale->Run()->IsGiftAvailable())
        state->ShowReady(rowIds::ID_READY);
    else
        state->ShowLabel(ZibExtensions::ToZibString(tale->GetRemainingTime()));
}

void LoveTaleEventOverlay::OnClick() {
    MapEventButton::OnClick();
    if (!LoveTaleHandler::Instance()->IsLoveTaleEventLive())
        return;
    LoveTaleInfo::Open(false);
    ZibFirebaseAnalytics::SendButtonHit("LoveTales", "MapButton", "");
}

} // namespace orbrush
