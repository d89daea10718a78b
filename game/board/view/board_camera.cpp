#include "game/board/view/board_camera.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/object/component_type.h"
#include "game/ui/layout/viewport.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<BoardCamera> BOARD_CAMERA("BoardCamera");
constexpr float LOWEST_CANNON = -3.7f; // shots are lost at the lower wall
} // namespace

float BoardCamera::HalfHeight() {
    return std::max(HALF_HEIGHT, HALF_WIDTH * ViewPortRectManager::ShownRatio());
}

BoardSpace BoardCamera::FittedSpace() {
    const float room = HalfHeight() - HALF_HEIGHT;
    BoardSpace space;
    space.topLimit += room;
    space.cannon.y = std::max(space.cannon.y - room, LOWEST_CANNON);
    return space;
}

void BoardCamera::OnEnabled() {
    GetObject().Get<Camera>()->halfHeight = HalfHeight();
}

} // namespace orbrush
