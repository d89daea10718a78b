#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// The map, and what it is told before it opens.
class LevelSelectController {
    struct Messages {
        int queuedLevel = 0, newUnlockedLevel = -1;
        bool newLevelRewardRecieved = true;
    };
    static Messages& Told() { return App().Service<Messages>(); }

public:
    /// Which level was chosen to be played next.
    static int& QueuedLevel() { return Told().queuedLevel; }
    /// What the last win has opened, as long as the map hasn't shown it; -1 is nothing.
    static int& NewUnlockedLevel() { return Told().newUnlockedLevel; }
    /// Whether the reward that waits on that level has been given.
    static bool& NewLevelRewardRecieved() { return Told().newLevelRewardRecieved; }
};

} // namespace orbrush
