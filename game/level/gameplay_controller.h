#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Runs a level. Stands in the level scene only.
class GameplayController : public ZibSingletonScene<GameplayController> {
public:
    /// Whether this is the newest level, and the player's first try at it.
    bool LevelClearedInFirstAttempt() const { return false; }
};

} // namespace orbrush
