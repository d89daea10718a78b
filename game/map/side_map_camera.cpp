// The map's scene can show the side map of an event in place of the worlds.

#include "engine/draw/camera.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"
#include "game/map/side_map.h"

namespace orbrush {
namespace {
constexpr float EDGE = 3.5f;     // how far the camera stays away from both ends
constexpr float HALF_HEIGHT = 5; // of what it shows
} // namespace

/// Whether this visit belongs to the side map. Decided in its first frame.
bool LevelSelectController::IsSideMap() {
    if (!std::exchange(sideMapNeeded, false))
        return sideMap;
    sideMap = SideMap::Now();
    if (sideMap)
        worldManager->GetSideMapAsync(sideMap->SceneIndex(),
                                      [self = Ref<LevelSelectController>(this)](Ref<MapWorld> world) {
                                          if (self)
                                              self->EnterSideMap(world);
                                      });
    return sideMap;
}

void LevelSelectController::EnterSideMap(Ref<MapWorld> world) {
    mapWorld = world;
    KeepOriginNear(world->GetObject().Position().y);
    mainCamera->halfHeight = HALF_HEIGHT;
    finishedPositioning = true;
    sideMap->Enter(*this);
}

void LevelSelectController::EndAt(const Object& top) {
    MaxCam() = top.Position().y - EDGE;
}
void LevelSelectController::BeginAt(const Object& foot) {
    MinCam() = foot.Position().y + EDGE;
}

void LevelSelectController::LookAt(float y) {
    MoveCam(y, false);
    UpdateCamPosition(y);
}

void LevelSelectController::OpenMaxLevelAuto(float delay) {
    CancelTween();
    playPopup = Tween(this).After(delay, [this] {
        if (!sideMap || !sideMap->IsOpen())
            return;
        isSideMapInProgress = true;
        sideMap->OfferLevel();
    });
}

} // namespace orbrush
