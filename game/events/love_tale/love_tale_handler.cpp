#include "game/events/love_tale/love_tale_handler.h"

#include "game/events/love_tale/love_tale_map.h"
#include "game/ui/popup/exit_dialog.h"

namespace orbrush {

bool LoveTaleLevel::ShowResult(bool won) const {
    LoveTaleHandler::Instance()->LevelEnded(won);
    return true;
}

void LoveTaleHandler::Init() {
    LevelKind::Join(std::make_unique<LoveTaleLevel>());
    SideMap::Offer(std::make_unique<LoveTaleMap>());
    onPlayPopupRequired().Add(this, &LoveTaleHandler::OpenLevel);
    ZibExitDialogUI::Opened().Add(this, &LoveTaleHandler::WarnWhoLeaves);
}

void LoveTaleHandler::OpenLevel(float delay) {
    if (LevelSelectController::HasInstance())
        LevelSelectController::Instance()->OpenMaxLevelAuto(delay);
}

void LoveTaleHandler::WarnWhoLeaves(ZibExitDialogUI& dialog) {
    ZibExitDialogUI::Show(dialog.loveTalesObj, loveTaleInProgress);
}

} // namespace orbrush
