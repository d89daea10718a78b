#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

/// What the makers hear at the end: how many tasks the player has done on the way.
inline void SendCollectibleEventFinishHit(int startLvl, int currentLevel, int progress) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Event_Finish", {{NAME, "CollectibleEvent"},
                                               {"EventStartLevel", std::to_string(startLvl)},
                                               {"EventFinishLevel", std::to_string(currentLevel)},
                                               {PROGRESS, std::to_string(progress)}});
}

} // namespace orbrush
