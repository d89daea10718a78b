#pragma once

#include "game/core/extensions.h"
#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of the love tale.

inline void SendLoveTalesEntered(int setNumber) {
    ZibFirebaseAnalytics::Log("LoveTales", {{"level", 0}, {"Name", std::to_string(setNumber) + ".0"}});
}

inline void SendLoveTalesMapVersion(const std::string& mapVersion) {
    ZibFirebaseAnalytics::Log("LoveTales", {{"Name", mapVersion}});
}

inline void SendLoveTalesLevelHit(int setNumber, int talesLevelNum, const LevelReport& level) {
    ZibFirebaseAnalytics::Log("LoveTales_LevelUp",
                              {{"ReportingLevel", ZibExtensions::ToLevelString(level.levelNum)},
                               {"ActualLevel", ZibExtensions::ToLevelString(level.actualLvl)},
                               {"Name", std::to_string(setNumber) + "." + std::to_string(talesLevelNum)},
                               {"Result", level.resultValue},
                               {"Balls", level.balls},
                               {"Score", level.score},
                               {"Time", level.duration},
                               {"value", level.revenue}});
}

} // namespace orbrush
