#include "game/level/level_stage.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/object/component_type.h"
#include "game/board/view/board_effects.h"
#include "game/board/view/bubble_board_view.h"
#include "game/level/level_space.h"

namespace orbrush {

static const ComponentName<LevelStage> LEVEL_STAGE("LevelStage");

void LevelStage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("camera", &LevelStage::camera);
    m.Add("ground", &LevelStage::ground);
    m.Add("view", &LevelStage::view);
}

void LevelStage::OnCreated() {
    const LevelSpace space = LevelSpace::OfScreen();
    const float shift = space.GroundShift();
    camera->halfHeight = space.halfHeight;
    ground->SetLocalPosition(ground->LocalPosition() + Vec3(0, shift));
    view->waitingPosition.y += shift;
    view->ground += shift;
    constexpr Vec2 GOAL{0.45f, 0.5f}; // from the screen's upper left corner: there the finds are counted
    view->effects->collectPoint = {GOAL.x - space.halfHeight / App().AspectRatio(),
                                   space.halfHeight - GOAL.y};
}

} // namespace orbrush
