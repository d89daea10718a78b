#pragma once

#include "game/core/singleton.h"

namespace orbrush {

enum class Animals;

/// What the player has reached.
class UnlockManager : public ZibSingleton<UnlockManager> {
public:
    static constexpr int LAST_LEVEL = 50000;

    static int MaxLevelUnlocked();
    /// The region of the map that holds a level; -1 as long as no gates part the map.
    int GetMyRegion(int level) const { return -1; }

    bool IsUnlocked(Animals kind) const;
    /// What opens exactly at a level, or None. With unlockOneTimeOnly: only while that is the highest one.
    Animals ToUnlockAnimal(int level, bool unlockOneTimeOnly) const;
};

} // namespace orbrush
