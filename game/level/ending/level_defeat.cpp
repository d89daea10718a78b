#include "game/level/ending/level_defeat.h"

#include "engine/object/component_type.h"
#include "game/board/view/bubble_board_view.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/text_effects.h"
#include "game/screens/game_scene_controller.h"

namespace orbrush {

static const ComponentName<LevelDefeat> LEVEL_DEFEAT("LevelDefeat");

void LevelDefeat::Describe(Members& m) { Component::Describe(m); }

void LevelDefeat::AnnounceDefeated() { StartRoutine(Lose()); }

Routine LevelDefeat::Lose() {
    GameplayController& level = *GameplayController::Instance();
    level.gameEnded = true;
    level.gameSceneController->EnableBottomPanel(false);
    co_await Until([&level] { return level.view->IsCaughtUp(); });
    GameplayAnimReporter::Instance()->GameOver();
    level.textEffects->GameOver([&level] { level.gameSceneController->RestartGameUsingLife(); });
}

} // namespace orbrush
