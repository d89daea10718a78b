#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of races.

inline void SendRaceBeginHit(bool raceBegin, int startLevel) {
    ZibFirebaseAnalytics::Log("Race", {{"Result", raceBegin ? "RaceBegin" : "RaceCancel"},
                                       {"Category", "Start_" + std::to_string(startLevel)}});
}

inline void SendRaceFinishHit(int startLvl, int currentLevel, int rank, const std::string& result) {
    ZibFirebaseAnalytics::Log("Event_Finish", {{"Name", "Race"},
                                               {"EventStartLevel", std::to_string(startLvl)},
                                               {"EventFinishLevel", std::to_string(currentLevel)},
                                               {"Rank", std::to_string(rank)},
                                               {"Result", result}});
}

/// Both times are in seconds: by the device's clock, and by the trusted one.
inline void SendRaceHit(const std::string& raceRank, int endLevel, double playDuration,
                        double actualDuration) {
    ZibFirebaseAnalytics::Log("Race", {{"Result", raceRank},
                                       {"Category", "Finish_" + std::to_string(endLevel)},
                                       {"Time", playDuration},
                                       {"ActualTime", actualDuration}});
}

} // namespace orbrush
