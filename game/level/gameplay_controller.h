#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Runs a level. Stands in the level scene only.
class GameplayController : public ZibSingletonScene<GameplayController> {
public:
    bool gameEnded = false;
    bool showUIWithoutAnimation = false; // the player is in a hurry: results appear at once
    bool canSkipStarAnimation = false;

    /// Whether this is the newest level, and the player's first try at it.
    bool LevelClearedInFirstAttempt() const { return false; }
    /// Whether the cannon holds that bubble.
    bool HasLoadedBoostBall(int id) const { return false; }
};

} // namespace orbrush
