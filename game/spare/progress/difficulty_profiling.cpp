#include "game/spare/progress/difficulty_profiling.h"

#include "game/core/store/json_convert.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

/// From the weakest player, or the easiest level, on.
constexpr DifficultyStyle STYLES[] = {
    {DifficultyCategory::VeryEasy, 8, 16, 0.01f},   {DifficultyCategory::Easy, 5, 9, 0.013f},
    {DifficultyCategory::Medium, 0, 4, 0.015f},     {DifficultyCategory::Hard, -4, 0, 0.013f},
    {DifficultyCategory::VeryHard, -10, -4, 0.01f},
};
constexpr float VERY_FAR = 10, FAR = 5; // per cent from the average

} // namespace

void ZibDifficultyProfiling::Initialize() {
    skillSet = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(ObscuredPresKey);
}

void ZibDifficultyProfiling::SavePlayerSkillSet() const {
    ZibJsonConvert::SerializeObscuredPrefs(ObscuredPresKey, skillSet);
}

void ZibDifficultyProfiling::AddCurrentLevelSkill(int avgBalls, int ballsUsed) {
    if (skillSet.size() >= ConsideredLevels)
        skillSet.erase(skillSet.begin());
    skillSet.push_back(GetCurrentSkill(avgBalls, ballsUsed));
    SavePlayerSkillSet();
}

ZibDifficultyProfiling::PlaySkill ZibDifficultyProfiling::GetCurrentSkill(int avgBalls, int ballsUsed) {
    if (avgBalls <= 0)
        return NORMAL;
    const float percent = float(ballsUsed - avgBalls) / float(avgBalls) * 100;
    return percent >= VERY_FAR    ? VERY_WEAK
           : percent >= FAR       ? WEAK
           : percent <= -VERY_FAR ? VERY_STRONG
           : percent <= -FAR      ? STRONG
                                  : NORMAL;
}

ZibDifficultyProfiling::PlaySkill ZibDifficultyProfiling::CalculateCummulativeSkill() const {
    int sum = 0, weights = 0;
    for (int i = 0; i < int(skillSet.size()); ++i) {
        sum += (i + 1) * skillSet[size_t(i)];
        weights += i + 1;
    }
    return weights ? PlaySkill(std::clamp(int(std::nearbyint(float(sum) / float(weights))), -2, 2)) : NORMAL;
}

Interval ZibDifficultyProfiling::GetProfilingBallsInterval(int avgBalls) const {
    const DifficultyStyle& style = STYLES[CalculateCummulativeSkill() - VERY_WEAK];
    const double factor = double(style.multiplier) * avgBalls;
    return Interval(factor * style.minBalls, factor * style.maxBalls);
}

Interval DifficultyStyle::GetRange(int avgWinBalls) const {
    const double factor = double(multiplier) * avgWinBalls + 1;
    return Interval(factor * minBalls, factor * maxBalls);
}

std::optional<DifficultyStyle> ZibLevelsDifficultyConfig::GetStyle(DifficultyCategory category) {
    for (const DifficultyStyle& style : STYLES)
        if (style.category == category)
            return style;
    return std::nullopt;
}

} // namespace orbrush
