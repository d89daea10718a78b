#pragma once

#include <string>

namespace orbrush {

/// What there is to tell about a level that has ended.
struct LevelReport {
    int levelNum = 0, actualLvl = 0; // as the map counts, and whose grid it was
    int balls = 0;                   // shots, and what boosters stand for
    int score = 0, stars = 0;
    std::string resultValue; // "Win", "LevelUp" or "Lose"
    float duration = 0;      // seconds of game time
    double revenue = 0;      // spent since the last report
    int playCount = 0;
};

} // namespace orbrush
