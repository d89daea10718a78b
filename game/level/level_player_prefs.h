#pragma once

namespace orbrush {

/// The player's progress through the levels.
class LevelPlayerPrefs {
public:
    static constexpr const char* PP_MAX_UNLOCKED_LEVEL = "MaxUnlockedLevel";

    /// The highest level that can be played.
    static int GetMaxUnlockedLevel();
    /// Only ever raises it. Tells whether it did.
    static bool SetUnlock(int level);
};

} // namespace orbrush
