#include "game/level/hud/restart_level_button.h"

#include "game/level/game_scene_controller.h"

namespace orbrush {

static const ComponentName<RestartLevelButton> RESTART_LEVEL_BUTTON("RestartLevelButton");

void RestartLevelButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (GameSceneController::HasInstance())
        GameSceneController::Instance()->QuitAndRestartGameUsingLife();
}

} // namespace orbrush
