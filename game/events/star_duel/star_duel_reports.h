#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of duels: whether the player takes part.

inline void SendStarDuelBeginHit(bool eventStart, int startLevel) {
    ZibFirebaseAnalytics::SendEventBeginHit("StarDuel", eventStart, startLevel);
}

inline void SendGoldPinDuelBeginHit(bool eventStart, int startLevel) {
    ZibFirebaseAnalytics::SendEventBeginHit("GoldPinDuel", eventStart, startLevel);
}

} // namespace orbrush
