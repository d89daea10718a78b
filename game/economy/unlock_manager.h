#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// What the player has reached.
class UnlockManager : public ZibSingleton<UnlockManager> {
public:
    static constexpr int LAST_LEVEL = 50000;

    /// The first one until progress is kept.
    int MaxLevelUnlocked() const { return 1; }
    /// The region of the map that holds a level; -1 as long as no gates part the map.
    int GetMyRegion(int level) const { return -1; }
};

} // namespace orbrush
