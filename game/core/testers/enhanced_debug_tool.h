#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// The testers' switches. Off unless a tester turned them on.
class EnhancedDebugTool {
public:
    /// The game believes the device's own clock.
    static bool IS_DEVICE_TIME();
    /// With that, it believes the date that the tester has chosen.
    static bool changeSystemDate();
    static DateTime SetDate();
    /// The game takes the player for one who has played for a month and never paid.
    static bool IsOldUnpaidUser();

    /// Scenes that a tester hurries along run at the tester's own speed. Both last as long as the game runs.
    static bool& testIsTimeScalingEnable();
    static float& SpeedMultiplier();
};

} // namespace orbrush
