#pragma once

#include "engine/object/signal.h"

namespace orbrush {

/// The player's progress through the levels.
class LevelPlayerPrefs {
public:
    static constexpr const char* PP_MAX_UNLOCKED_LEVEL = "MaxUnlockedLevel";

    /// The highest level that can be played.
    static int GetMaxUnlockedLevel();
    /// Only ever raises it. Tells whether it did.
    static bool SetUnlock(int level);
    static bool GetUnlock(int level) { return GetMaxUnlockedLevel() >= level; }

    static int GetScore(int level);
    static int GetStar(int level); // 0 to 3
    static int GetGoldPinStatus(int level); // its rank; -1 without a gold pin
    static int GetTotalStars();
    static Signal<>& TotalStarsUpdate();
};

} // namespace orbrush
