#pragma once

#include "engine/object/event.h"
#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// Where the side map begins and ends, for the camera.
class LoveTaleEndPositionCheckMark : public Component {
public:
    Ref<Object> startPoint, endPoint;
    static void Describe(Members& members);
};

/// The levels of the side map, in their order.
class LoveTaleMapButtonsDecorator : public ZibSingletonScene<LoveTaleMapButtonsDecorator> {
public:
    std::vector<Ref<Object>> loveTaleLevels;
    static void Describe(Members& members);
};

/// What lies over the side map.
class LoveTaleMapUIHandler : public ZibSingletonScene<LoveTaleMapUIHandler> {
public:
    Ref<Object> rayCastBlocker;
    Event<int> levelOffered; // its pop-up is to open

    void RayCastBlocker(bool isRequired);
    void ShowTutorialOrPlayPopUp(int levelNumber) { levelOffered(levelNumber); }
    static void Describe(Members& members);
};

} // namespace orbrush
