#pragma once

#include "game/level/ending/won_level.h"

#include <optional>

namespace orbrush {

/// A won level that is not saved yet. It is in the store from the moment in which the last bubble goes until
/// the level itself is, so that whatever ends the game while the victory is shown, the player keeps it.
class PendingWin {
public:
    static constexpr const char* PP_KEY = "PendingWin";

    static void Store(const WonLevel& won);
    /// Saves the level with all that belongs to it, once. Nothing when no win is pending. To be called at the
    /// start of the game, too, when all who listen to LevelNews are there.
    static std::optional<WonLevel> Complete();
};

} // namespace orbrush
