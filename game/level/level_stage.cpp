#include "game/level/level_stage.h"

#include "engine/object/component_type.h"
#include "game/board/view/board_camera.h"
#include "game/board/view/bubble_board_view.h"
#include "game/progress/global_data.h"

#include <utility>

namespace orbrush {

namespace {

const ComponentName<LevelStage> LEVEL_STAGE("LevelStage");

constexpr float TOP_BAR = 0.83f;    // its height
constexpr float ENEMY_ROOM = 1.96f; // by which the board hangs lower where somebody stands on it
constexpr int ROWS_BELOW_ENEMY = 5;

} // namespace

void LevelStage::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelStage, ground, view);
}

BoardSpace LevelStage::Space() {
    BoardSpace space = BoardCamera::FittedSpace();
    if (GlobalData::IsDragonLevel()) {
        space.topLimit -= ENEMY_ROOM;
        space.visibleRows = ROWS_BELOW_ENEMY;
    }
    return space;
}

float LevelStage::TopBarEdge() {
    return BoardCamera::HalfHeight() - TOP_BAR;
}

void LevelStage::OnScreenResized() {
    Fit();
    view->SetSpace(Space());
}

void LevelStage::Fit() {
    const float before = std::exchange(shift, BoardCamera::FittedSpace().cannon.y - BoardSpace().cannon.y);
    ground->SetLocalPosition(ground->LocalPosition() + Vec3(0, shift - before));
}

} // namespace orbrush
