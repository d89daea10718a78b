#pragma once

#include "game/core/extensions.h"
#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of wagers.

inline void SendWagerEntered(int cost, int maxlevelCount) {
    ZibFirebaseAnalytics::Log("Wager", {{"Coin_Spend", cost}, {"Max_Level", maxlevelCount}});
}

inline void SendWagerResult(int attempts, int winning, int maxlevelCount, const std::string& result) {
    ZibFirebaseAnalytics::Log(
        "Wager",
        {{"Attempts", attempts}, {"Max_Level", maxlevelCount}, {"Coin_Won", winning}, {"Result", result}});
}

/// `mode`: by how much the stake grows, "2x".
inline void SendWagerLevelHit(int wagerLevelNum, const LevelReport& level, const std::string& mode) {
    ZibFirebaseAnalytics::Log("Wager_Levelup",
                              {{"ReportingLevel", ZibExtensions::ToLevelString(level.levelNum)},
                               {"ActualLevel", ZibExtensions::ToLevelString(level.actualLvl)},
                               {"Name", "Wager_" + std::to_string(wagerLevelNum)},
                               {"Result", level.resultValue},
                               {"Balls", level.balls},
                               {"Score", level.score},
                               {"Time", level.duration},
                               {"ModeType", mode},
                               {"value", level.revenue}});
}

} // namespace orbrush
