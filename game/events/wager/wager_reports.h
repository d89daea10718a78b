#pragma once

#include "game/core/extensions.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of wagers.

inline void SendWagerResult(int attempts, int winning, int maxlevelCount, const std::string& result) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log(
        "Wager",
        {{"Attempts", attempts}, {"Max_Level", maxlevelCount}, {"Coin_Won", winning}, {RESULT, result}});
}

/// `mode`: by how much the stake grows, "2x".
inline void SendWagerLevelHit(int wagerLevelNum, const LevelReport& level, const std::string& mode) {
    using namespace Constants::Firebase::Dimensions;
    using namespace Constants::Firebase::Metrics;
    ZibFirebaseAnalytics::Log("Wager_Levelup",
                              {{REPORTING_LEVEL, ZibExtensions::ToLevelString(level.levelNum)},
                               {ACTUAL_LEVEL, ZibExtensions::ToLevelString(level.actualLvl)},
                               {NAME, "Wager_" + std::to_string(wagerLevelNum)},
                               {RESULT, level.resultValue},
                               {BALLS, level.balls},
                               {SCORE, level.score},
                               {TIME, level.duration},
                               {"ModeType", mode},
                               {"value", level.revenue}});
}

} // namespace orbrush
