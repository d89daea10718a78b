#pragma once

#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// The gift for playing on: ready after a while of game time.
class PlayGiftManager : public ZibSingleton<PlayGiftManager> {
public:
    float nextHit = 0; // when it is ready

    /// The time left, as a clock shows it. With a text for "ready" that one, once less than a second is left.
    std::string GetRemainingTimeString(const std::string& readyText = "") const;
};

} // namespace orbrush
