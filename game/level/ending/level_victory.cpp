#include "game/level/ending/level_victory.h"

#include "engine/object/component_type.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/text_effects.h"
#include "game/screens/game_scene_controller.h"

namespace orbrush {

static const ComponentName<LevelVictory> LEVEL_VICTORY("LevelVictory");

void LevelVictory::Describe(Members& m) {
    Component::Describe(m);
}

void LevelVictory::AnnounceVictory() {
    GameplayController& level = *GameplayController::Instance();
    level.gameEnded = level.levelCleared = true;
    level.gameSceneController->EnableBottomPanel(false);
    GameplayAnimReporter::Instance()->Win();
    level.textEffects->Win([&level] { level.gameSceneController->GoToNextLevel(); });
}

} // namespace orbrush
