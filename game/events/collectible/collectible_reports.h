#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear at the end: how many tasks the player has done on the way.
inline void SendCollectibleEventFinishHit(int startLvl, int currentLevel, int progress) {
    ZibFirebaseAnalytics::Log("Event_Finish", {{"Name", "CollectibleEvent"},
                                               {"EventStartLevel", std::to_string(startLvl)},
                                               {"EventFinishLevel", std::to_string(currentLevel)},
                                               {"Progress", std::to_string(progress)}});
}

} // namespace orbrush
