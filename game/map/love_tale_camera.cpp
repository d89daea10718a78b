// The map's scene can show the side map of the love tale in place of the worlds.

#include "engine/draw/camera.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_map_parts.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr float EDGE = 3.5f;     // how far the camera stays away from both ends
constexpr float HALF_HEIGHT = 5; // of what it shows
constexpr int LAST_LEVEL = 11, LAST_LOWER_LEVEL = 5;
constexpr size_t LOWER_VIEW = 2, UPPER_VIEW = 8; // the buttons at which it looks
} // namespace

/// Whether this visit belongs to the side map. Decided in its first frame.
bool LevelSelectController::IsLoveTaleMap() {
    if (!std::exchange(loveTaleNeeded, false))
        return isLoveTaleMap;
    isLoveTaleMap = LoveTaleHandler::HasInstance() && (LoveTaleHandler::Instance()->loveTaleInProgress ||
                                                       LoveTaleHandler::Instance()->isLevelLoadRequested);
    if (isLoveTaleMap)
        LoadLoveTales([self = Ref<LevelSelectController>(this)](Ref<MapWorld> world) {
            if (self)
                self->EnterLoveTale(world);
        });
    return isLoveTaleMap;
}

void LevelSelectController::LoadLoveTales(std::function<void(Ref<MapWorld>)> onLoaded) {
    worldManager->GetLoveTaleWorldAsync(std::move(onLoaded));
}

void LevelSelectController::EnterLoveTale(Ref<MapWorld> world) {
    LoveTaleHandler::Instance()->SetMapRequest(false);
    mapWorld = world;
    KeepOriginNear(world->GetObject().Position().y);
    if (const auto ends = GetObject().GetBelow<LoveTaleEndPositionCheckMark>(true)) {
        SetMaxCamForLoveTale(ends->endPoint);
        SetMinCamForLoveTale(ends->startPoint);
    }
    mainCamera->halfHeight = HALF_HEIGHT;
    finishedPositioning = true;
    StartRoutine(LookAtLoveTale());
}

void LevelSelectController::SetMaxCamForLoveTale(Ref<Object> endPoint) {
    MaxCam() = endPoint->Position().y - EDGE;
}
void LevelSelectController::SetMinCamForLoveTale(Ref<Object> startPoint) {
    MinCam() = startPoint->Position().y + EDGE;
}

Routine LevelSelectController::LookAtLoveTale() {
    const int level = std::clamp(LoveTaleHandler::Instance()->GetCurrerntLevel(), 0, LAST_LEVEL);
    co_await NextFrame();
    co_await Until([] { return LoveTaleMapButtonsDecorator::HasInstance(); });
    const auto& buttons = LoveTaleMapButtonsDecorator::Instance()->loveTaleLevels;
    const float y = buttons.at(level <= LAST_LOWER_LEVEL ? LOWER_VIEW : UPPER_VIEW)->Position().y;
    MoveCam(y, false);
    UpdateCamPosition(y);
    if (!LoveTaleHandler::Instance()->MapVisited())
        LoveTaleHandler::Instance()->MarkMapVisited();
}

void LevelSelectController::OpenMaxLevelAuto(float delay) {
    CancelTween();
    playPopup = Tween(this).After(delay, [this] {
        if (!LoveTaleHandler::IsInProgress())
            return;
        isLoveTaleInProgress = true;
        const Ref<LoveTaleHandler> tale = LoveTaleHandler::Instance();
        LoveTaleMapUIHandler::Instance()->ShowTutorialOrPlayPopUp(tale->GetCurrerntLevel() + 1);
        tale->loveTaleLoadedByUser = false;
    });
}

} // namespace orbrush
