#include "game/level/ending/level_defeat.h"

#include "engine/object/component_type.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/text_effects.h"
#include "game/screens/game_scene_controller.h"

namespace orbrush {

static const ComponentName<LevelDefeat> LEVEL_DEFEAT("LevelDefeat");

void LevelDefeat::Describe(Members& m) { Component::Describe(m); }

void LevelDefeat::AnnounceDefeated() {
    GameplayController& level = *GameplayController::Instance();
    level.gameEnded = true;
    level.gameSceneController->EnableBottomPanel(false);
    GameplayAnimReporter::Instance()->GameOver();
    level.textEffects->GameOver([&level] { level.gameSceneController->RestartGameUsingLife(); });
}

} // namespace orbrush
