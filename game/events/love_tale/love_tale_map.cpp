#include "game/events/love_tale/love_tale_map.h"

#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_map_parts.h"
#include "game/services/constants.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr int LAST_LEVEL = 11, LAST_LOWER_LEVEL = 5;
constexpr size_t LOWER_VIEW = 2, UPPER_VIEW = 8; // the buttons at which the camera looks
} // namespace

int LoveTaleMap::SceneIndex() const {
    return Constants::Levels::LOVE_TALE;
}

bool LoveTaleMap::IsOpen() const {
    return LoveTaleHandler::IsInProgress();
}

bool LoveTaleMap::IsAskedFor() const {
    return LoveTaleHandler::Instance()->isLevelLoadRequested;
}

void LoveTaleMap::Enter(LevelSelectController& map) {
    LoveTaleHandler::Instance()->SetMapRequest(false);
    if (const auto ends = map.GetObject().GetBelow<LoveTaleEndPositionCheckMark>(true)) {
        map.SetMaxCamForLoveTale(ends->endPoint);
        map.SetMinCamForLoveTale(ends->startPoint);
    }
    map.StartRoutine(LookAtLevel(&map));
}

Routine LoveTaleMap::LookAtLevel(Ref<LevelSelectController> map) {
    const int level = std::clamp(LoveTaleHandler::Instance()->GetCurrerntLevel(), 0, LAST_LEVEL);
    co_await NextFrame();
    co_await Until([] { return LoveTaleMapButtonsDecorator::HasInstance(); });
    const auto& buttons = LoveTaleMapButtonsDecorator::Instance()->loveTaleLevels;
    map->LookAt(buttons.at(level <= LAST_LOWER_LEVEL ? LOWER_VIEW : UPPER_VIEW)->Position().y);
    LoveTaleHandler::Instance()->MarkMapVisited();
}

void LoveTaleMap::OfferLevel() {
    const Ref<LoveTaleHandler> tale = LoveTaleHandler::Instance();
    LoveTaleMapUIHandler::Instance()->ShowTutorialOrPlayPopUp(tale->GetCurrerntLevel() + 1);
    tale->loveTaleLoadedByUser = false;
}

} // namespace orbrush
