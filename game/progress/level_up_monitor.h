#pragma once

#include "game/core/singleton.h"

#include <map>

namespace orbrush {

/// Counts how often each level was tried, and helps players who are stuck: with more shots, and with the
/// offer to level up. A look at a level is no try: it counts from the first shot on.
class LevelUpMonitor : public ZibSingleton<LevelUpMonitor> {
public:
    static constexpr const char* PP_KEY = "LevelMonitorKey";

    void LevelStarted(int levelNum);
    /// A shot was fired, or the level ended without any.
    void TryCounts();
    bool IsTryCounted() const { return beganLevel == 0; }
    void LevelLeft() { beganLevel = 0; }
    /// With the present try, even before its first shot.
    int GetPlayCount(int levelNum) const;
    bool CheckLevelUpPopup(int levelNum) const;
    /// For the present try; below 0 for strong players. The level clamps it.
    int GetExtraBalls(int level) const;

    static int GetExtraChurnBalls(int playCount);
    static int GetBonusBallExperiment(int level, int playCount);

    void Init() override;

private:
    std::map<int, int> levelToPlayCountMap;
    int beganLevel = 0; // whose present try isn't among them yet
};

} // namespace orbrush
