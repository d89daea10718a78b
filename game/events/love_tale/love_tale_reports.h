#pragma once

#include "game/core/extensions.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of the love tale.

inline void SendLoveTalesEntered(int setNumber) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("LoveTales", {{"level", 0}, {NAME, std::to_string(setNumber) + ".0"}});
}

inline void SendLoveTalesMapVersion(const std::string& mapVersion) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("LoveTales", {{NAME, mapVersion}});
}

inline void SendLoveTalesLevelHit(int setNumber, int talesLevelNum, const LevelReport& level) {
    using namespace Constants::Firebase::Dimensions;
    using namespace Constants::Firebase::Metrics;
    ZibFirebaseAnalytics::Log("LoveTales_LevelUp",
                              {{REPORTING_LEVEL, ZibExtensions::ToLevelString(level.levelNum)},
                               {ACTUAL_LEVEL, ZibExtensions::ToLevelString(level.actualLvl)},
                               {NAME, std::to_string(setNumber) + "." + std::to_string(talesLevelNum)},
                               {RESULT, level.resultValue},
                               {BALLS, level.balls},
                               {SCORE, level.score},
                               {TIME, level.duration},
                               {"value", level.revenue}});
}

} // namespace orbrush
