#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear when somebody comes back after many days, and is given something.
inline void SendDeadUserGiftHit(int inactiveDays, const std::string& reward) {
    ZibFirebaseAnalytics::Log("DeadUserGift",
                              {{"inactive_days", std::to_string(inactiveDays)}, {"reward", reward}});
}

} // namespace orbrush
