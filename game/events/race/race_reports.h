#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of races.

inline void SendRaceBeginHit(bool raceBegin, int startLevel) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Race", {{RESULT, raceBegin ? "RaceBegin" : "RaceCancel"},
                                       {CATEGORY, "Start_" + std::to_string(startLevel)}});
}

inline void SendRaceFinishHit(int startLvl, int currentLevel, int rank, const std::string& result) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Event_Finish", {{NAME, "Race"},
                                               {"EventStartLevel", std::to_string(startLvl)},
                                               {"EventFinishLevel", std::to_string(currentLevel)},
                                               {"Rank", std::to_string(rank)},
                                               {RESULT, result}});
}

/// Both times are in seconds: by the device's clock, and by the trusted one.
inline void SendRaceHit(const std::string& raceRank, int endLevel, double playDuration,
                        double actualDuration) {
    using namespace Constants::Firebase::Dimensions;
    using namespace Constants::Firebase::Metrics;
    ZibFirebaseAnalytics::Log("Race", {{RESULT, raceRank},
                                       {CATEGORY, "Finish_" + std::to_string(endLevel)},
                                       {TIME, playDuration},
                                       {"ActualTime", actualDuration}});
}

} // namespace orbrush
