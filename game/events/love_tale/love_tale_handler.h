#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// The side map that tells a love tale.
class LoveTaleHandler : public ZibSingleton<LoveTaleHandler> {
public:
    bool loveTaleInProgress = false; // the player is on it
    Signal<bool> LevelEnded;         // won or lost; what follows is up to the side map

    static bool IsInProgress() { return HasInstance() && Instance()->loveTaleInProgress; }
};

} // namespace orbrush
