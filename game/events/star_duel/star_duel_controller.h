#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Two players collect stars, or gold pins, for some days. Nothing creates this manager yet, so that there
/// are no duels.
class StarDuelController : public ZibSingletonUpdater<StarDuelController> {
public:
    enum EventType { None, StarDuel, GoldPinDuel };

    EventType Event_Type = None;
    bool IsEventLive = false;
    // Of the last won level, until the map has shown them:
    int PreviousLevelNewStar = 0;
    bool PreviousLevelStarPosted = false;
};

} // namespace orbrush
