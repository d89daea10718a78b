#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Coins are put on a row of levels of its own. Nothing creates this manager yet, so that there are no such
/// levels.
class WagerEventManager : public ZibSingleton<WagerEventManager> {
public:
    bool isWagerLevel = false; // the level that is played belongs to it
    Signal<bool> LevelEnded;   // won or lost

    static bool IsWagerLevel() { return HasInstance() && Instance()->isWagerLevel; }
};

} // namespace orbrush
