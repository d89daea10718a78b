#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear of the thief: whether the player goes after it.
inline void SendCatchTheThiefBeginHit(bool eventStart, int startLevel) {
    ZibFirebaseAnalytics::SendEventBeginHit("TreassureDash", eventStart, startLevel);
}

} // namespace orbrush
