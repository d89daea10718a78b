#include "game/events/love_tale/love_tale_map_parts.h"

namespace orbrush {
namespace {
const ComponentName<LoveTaleEndPositionCheckMark> END_POSITION("LoveTaleEndPositionCheckMark");
const ComponentName<LoveTaleMapButtonsDecorator> BUTTONS("LoveTaleMapButtonsDecorator");
const ComponentName<LoveTaleMapUIHandler> UI_HANDLER("LoveTaleMapUIHandler");
} // namespace

void LoveTaleEndPositionCheckMark::Describe(Members& members) {
    Component::Describe(members);
    members.Add("startPoint", &LoveTaleEndPositionCheckMark::startPoint);
    members.Add("endPoint", &LoveTaleEndPositionCheckMark::endPoint);
}

void LoveTaleMapButtonsDecorator::Describe(Members& members) {
    Component::Describe(members);
    members.Add("loveTaleLevels", &LoveTaleMapButtonsDecorator::loveTaleLevels);
}

void LoveTaleMapUIHandler::Describe(Members& members) {
    Component::Describe(members);
    members.Add("rayCastBlocker", &LoveTaleMapUIHandler::rayCastBlocker);
    members.Add("levelOffered", &LoveTaleMapUIHandler::levelOffered);
}

void LoveTaleMapUIHandler::RayCastBlocker(bool isRequired) {
    if (rayCastBlocker)
        rayCastBlocker->SetActive(isRequired);
}

} // namespace orbrush
