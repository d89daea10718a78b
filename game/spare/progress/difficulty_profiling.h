#pragma once

#include "game/core/singleton.h"
#include "game/spare/core/interval.h"

#include <optional>
#include <vector>

namespace orbrush {

/// A second, coarser way to fit the number of shots to the player: by the grades of the last hundred levels.
class ZibDifficultyProfiling : public ZibSingleton<ZibDifficultyProfiling> {
public:
    enum PlaySkill { VERY_WEAK = -2, WEAK, NORMAL, STRONG, VERY_STRONG };
    static constexpr const char* ObscuredPresKey = "ZibDifficultyProfiling.SkillPatternA";
    static constexpr size_t ConsideredLevels = 100;

    void Initialize();
    void SavePlayerSkillSet() const;
    void AddCurrentLevelSkill(int avgBalls, int ballsUsed);
    /// By how many more or fewer shots than the average a level was won.
    static PlaySkill GetCurrentSkill(int avgBalls, int ballsUsed);
    /// Later levels weigh more.
    PlaySkill CalculateCummulativeSkill() const;
    Interval GetProfilingBallsInterval(int avgBalls) const;
    int GetProfilingBalls(int avgBalls) const { return GetProfilingBallsInterval(avgBalls).PickRandom(); }

    const std::vector<int>& SkillSet() const { return skillSet; }

private:
    std::vector<int> skillSet; // the oldest first
};

enum class DifficultyCategory { VeryEasy, Easy, Medium, Hard, VeryHard };

/// The same help by how difficult a level is.
struct DifficultyStyle {
    DifficultyCategory category;
    int minBalls, maxBalls;
    float multiplier;
    Interval GetRange(int avgWinBalls) const;
};

struct ZibLevelsDifficultyConfig {
    static std::optional<DifficultyStyle> GetStyle(DifficultyCategory category);
};

} // namespace orbrush
