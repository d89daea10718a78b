#include "game/map/live_ops_manager.h"

#include "game/ui/popup/exit_dialog.h"

namespace orbrush {

void LiveOpsManager::Init() {
    ZibExitDialogUI::Opened().Add(this, &LiveOpsManager::WarnWhoLeaves);
}

void LiveOpsManager::WarnWhoLeaves(ZibExitDialogUI& dialog) {
    for (const Ref<Object>& crowns : dialog.iceRushContent)
        ZibExitDialogUI::Show(crowns, IsCurrentEvent(LiveEvent::CrownRush));
}

} // namespace orbrush
