#include "game/level/help/rebound_hint.h"

#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/level/gameplay_controller.h"

namespace orbrush {
namespace {

const ComponentName<ReboundHint> REBOUND_HINT("ReboundHint");

/// How many bubbles a shot at that angle takes off the board.
int Clears(const LevelPlay& play, float angle) {
    LevelPlay trial(play);
    trial.board.recordEvents = false;
    const size_t before = trial.board.getBubbleList().size();
    trial.PlayTurn(angle);
    return int(before) - int(trial.board.getBubbleList().size());
}

} // namespace

void ReboundHint::OnEnabled() {
    constexpr float STEP = 2;
    const LevelPlay& play = GameplayController::Instance()->Play();
    int most = 0;
    float best = 0;
    for (float angle = LevelPlay::MIN_ROTATION_ANGLE; angle <= LevelPlay::MAX_ROTATION_ANGLE; angle += STEP)
        if (play.PredictLanding(angle).bounces == 1)
            if (const int cleared = Clears(play, angle); cleared > most) {
                most = cleared;
                best = angle;
            }
    if (most == 0)
        return GetObject().SetActive(false);
    const BoardSpace& space = play.board.Space();
    const float wall = best < 90 ? space.FarthestRight() : space.FarthestLeft();
    GetObject().SetLocalScale({wall > 0 ? -1.0f : 1.0f, 1, 1}); // the hand comes from the inner side
    GetObject().SetPosition({wall, space.cannon.y + (wall - space.cannon.x) * std::tan(best * DEGREES)});
}

} // namespace orbrush
