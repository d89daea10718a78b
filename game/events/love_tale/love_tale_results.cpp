#include "game/events/love_tale/love_tale_results.h"

#include "engine/object/component_type.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_parts.h"
#include "game/level/game_scene_controller.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<LoveTaleResult> RESULT("LoveTaleResult");

void LoveTaleResult::Describe(Members& m) {
    Component::Describe(m);
    m.Add("isWon", &LoveTaleResult::isWon);
    ORBRUSH_REQUIRED(m, LoveTaleResult, tweener, progress, info);
    m.Operation("GoToMap", &LoveTaleResult::GoToMap);
}

void LoveTaleResult::Open(bool won) {
    const char* name = won ? "LoveTalesLevelClearPopup" : "LoveTalesLevelFailPopup";
    PopUpAssetLoader::GetLoveTalePopUp(name).Copy()->GetBelow<PlaneTweener>(true)->Show();
    if (won)
        BgMusicManager::Instance()->PlayWinClip();
}

void LoveTaleResult::OnStarted() {
    progress->ShowLast(isWon ? LoveTaleProgress::Next::Won : LoveTaleProgress::Next::Lost);
    info->Set(isWon ? TextStrings::Get(rowIds::ID_LOVETALE_WIN_SCREEN_MSG)
                    : LoveTaleHandler::Instance()->GetLossWarning());
}

/// Which is the side map, as long as the run goes on.
void LoveTaleResult::GoToMap() {
    GameSceneController::Instance()->GoToHomeScene();
}

} // namespace orbrush
