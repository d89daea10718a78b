#include "game/events/live_ops/crownrush_overlay.h"

#include "engine/draw/image.h"
#include "game/core/extensions.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/live_ops/live_ops_popup_ui.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<CrownrushOverlay> CROWNRUSH_OVERLAY("CrownrushOverlay");

void CrownrushOverlay::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, CrownrushOverlay, liveEventGO, CrownRushTimerText, IconSprites, Icon, keys,
                     CurrentKeysCollected, TargetKeys);
    m.Operation("ShowInfo", &CrownrushOverlay::ShowInfo);
}

void CrownrushOverlay::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

/// Its time is told as soon as the trusted clock is sure.
void CrownrushOverlay::ZibUpdate() {
    const LiveEventModel* event =
        LiveOpsManager::HasInstance() ? LiveOpsManager::Instance()->GetCurrentLiveEvent() : nullptr;
    const bool isLive = event && event->IsLive();
    liveEventGO->SetActive(isLive);
    if (!isLive)
        return;
    const LiveOpsManager& events = *LiveOpsManager::Instance();
    if (size_t(event->Type) < IconSprites.size())
        Icon->sprite = IconSprites[size_t(event->Type)];
    keys->SetActive(event->Type == LiveEvent::KeyRush);
    CurrentKeysCollected->Set(std::to_string(events.GetKeysCollected()));
    TargetKeys->Set(std::to_string(events.KeyTarget()));
    CrownRushTimerText->Set(
        LiveOpsManager::CanResetIceRush() ? ZibExtensions::ToZibString(event->GetRemainingTime()) : "");
}

void CrownrushOverlay::ShowInfo() {
    LiveOpsPopupUI::Open();
}

} // namespace orbrush
