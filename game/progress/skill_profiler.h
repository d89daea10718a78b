#pragma once

#include "game/core/singleton.h"
#include "game/core/tuned_value.h"

#include <map>

namespace orbrush {

/// Keeps how well each level was won, and decides by that with how many shots more or fewer the next one is
/// played. A level's decision is drawn once and stays.
class ZibSkillProfiler : public ZibSingleton<ZibSkillProfiler> {
public:
    static constexpr const char* PP_LEVELS_TO_SKILL = "ZibSkillProfiler.PP_LEVELS_TO_SKILL";
    static constexpr const char* PP_LEVELS_TO_BALLS = "ZibSkillProfiler.PP_LEVELS_TO_BALLS";

    /// Parts of a level's shots.
    static inline const TunedValue<float> MAX_ADD_PERCENT_SKILL{"MAX_ADD_PERCENT_SKILL"};
    static inline const TunedValue<float> MAX_SUB_PERCENT_SKILL{"MAX_SUB_PERCENT_SKILL"};

    /// Many in a row may be saved at the end of them, by Save.
    void ReportLevelCompleted(int level, int ballsUsed, bool saveData = true);
    /// Below 0: fewer shots. The makers can switch off either from afar.
    int GetExtraSkillBalls(int level);

    const std::map<int, int>& LevelToSkillMap() const { return levelToSkillMap; }

    void Init() override;
    void Save() override;

private:
    int GetExtraSkillBallsInternal(int level);
    std::map<int, int> levelToSkillMap;    // grades from -10 to 10
    std::map<int, int> levelToBallsReward; // decisions
};

} // namespace orbrush
