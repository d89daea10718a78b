#include "game/events/live_ops/live_event_card.h"

#include "engine/draw/image.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/live_ops/live_ops_popup_ui.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<LiveEventCard> LIVE_EVENT_CARD("LiveEventCard");

void LiveEventCard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LiveEventCard, picture, title, pictures);
    m.Operation("ShowInfo", &LiveEventCard::ShowInfo);
}

void LiveEventCard::OnEnabled() {
    const LiveEventModel* event = LiveOpsManager::Instance()->GetCurrentLiveEvent();
    if (!event)
        return;
    title->Set(LiveOpsPopupUI::TitleOf(event->Type));
    if (size_t(event->Type) < pictures.size())
        picture->sprite = pictures[size_t(event->Type)];
}

/// There the player takes part, or not.
void LiveEventCard::ShowInfo() {
    LiveOpsPopupUI::Open();
}

} // namespace orbrush
