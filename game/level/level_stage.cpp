#include "game/level/level_stage.h"

#include "engine/object/component_type.h"
#include "game/board/view/board_camera.h"
#include "game/board/view/bubble_board_view.h"

#include <utility>

namespace orbrush {

static const ComponentName<LevelStage> LEVEL_STAGE("LevelStage");

void LevelStage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("ground", &LevelStage::ground).Required();
    m.Add("view", &LevelStage::view).Required();
}

void LevelStage::OnScreenResized() {
    Fit();
    view->SetSpace(BoardCamera::FittedSpace());
}

void LevelStage::Fit() {
    const float before = std::exchange(shift, BoardCamera::FittedSpace().cannon.y - BoardSpace().cannon.y);
    ground->SetLocalPosition(ground->LocalPosition() + Vec3(0, shift - before));
}

} // namespace orbrush
