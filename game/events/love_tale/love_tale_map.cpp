#include "game/events/love_tale/love_tale_map.h"

#include "game/events/love_tale/love_tale_garden.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_map_ui.h"
#include "game/services/constants.h"

namespace orbrush {
namespace {
constexpr int LAST_LOWER_LEVEL = 5;
constexpr size_t LOWER_VIEW = 2, UPPER_VIEW = 8; // the levels at which the camera looks
} // namespace

int LoveTaleMap::SceneIndex() const {
    return Constants::Levels::LOVE_TALE;
}

bool LoveTaleMap::IsOpen() const {
    return LoveTaleHandler::HasInstance() && LoveTaleHandler::Instance()->IsInProgress();
}

bool LoveTaleMap::IsAskedFor() const {
    return LoveTaleHandler::HasInstance() && LoveTaleHandler::Instance()->IsLevelLoadRequested();
}

void LoveTaleMap::Enter(LevelSelectController& map) {
    LoveTaleHandler::Instance()->SetMapRequest(false);
    if (const auto ends = map.GetObject().GetBelow<LoveTaleEndPositionCheckMark>(true)) {
        map.EndAt(*ends->endPoint);
        map.BeginAt(*ends->startPoint);
    }
    map.StartRoutine(LookAtLevel(&map));
}

Routine LoveTaleMap::LookAtLevel(Ref<LevelSelectController> map) {
    co_await NextFrame();
    co_await Until([] { return LoveTaleMapButtonsDecorator::HasInstance(); });
    const LoveTaleModel* run = LoveTaleHandler::Instance()->Run();
    const bool isLow = !run || run->currentLevelIndex <= LAST_LOWER_LEVEL;
    const auto& levels = LoveTaleMapButtonsDecorator::Instance()->loveTaleLevels;
    map->LookAt(levels.at(isLow ? LOWER_VIEW : UPPER_VIEW)->GetObject().Position().y);
    LoveTaleHandler::Instance()->MarkMapVisited();
}

void LoveTaleMap::OfferLevel() {
    LoveTaleMapUIHandler::Instance()->ShowTutorialOrPlayPopUp();
    LoveTaleHandler::Instance()->LevelOffered();
}

} // namespace orbrush
