#include "game/screens/game_scene_controller.h"

#include "engine/motion/particles/particles.h"

namespace orbrush {

static const ComponentName<GameSceneController> GAME_SCENE_CONTROLLER("GameSceneController");

void GameSceneController::Describe(Members& members) {
    Component::Describe(members);
    members.Add("scoreParticle", &GameSceneController::scoreParticle);
    members.Add("scoreObjCenter", &GameSceneController::scoreObjCenter);
}

} // namespace orbrush
