#include "game/progress/skill.h"

#include "engine/base/log.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>

namespace orbrush {
namespace {

constexpr float BUCKET_DISTRIBUTION[] = {0.5f, 1.5f, 2.55f, 3.65f, 4.8f, 6.0f, 7.25f, 8.55f, 9.9f, 11.3f};
constexpr float MAX_BUCKET_DISTRIBUTION = 12.0f;
constexpr float LOWER_BUCKET_SIZE = 0.07f; // better than average
constexpr float HIGHER_BUCKET_SIZE = 0.1f; // worse

float GetClampedAvg(int avgBalls) {
    return float(std::clamp(avgBalls, 10, 25));
}

} // namespace

int ShotBounds::Clamp(int shots, int change) const {
    return std::clamp(change, int(float(shots) * least), int(float(shots) * most));
}

int CalculateSkill(int level, int ballsUsed, int avgBalls) {
    if (level < 1 || level > 49999)
        return 0;
    bool worse = ballsUsed > avgBalls;
    float unit = (worse ? HIGHER_BUCKET_SIZE : LOWER_BUCKET_SIZE) * GetClampedAvg(avgBalls);
    int difference = std::abs(ballsUsed - avgBalls), grade = 0;
    while (grade < 10 && float(difference) > unit * BUCKET_DISTRIBUTION[grade])
        ++grade;
    return worse ? -grade : grade;
}

int GetPastSkillScore(const std::map<int, int>& levelToSkillMap, int level) {
    int first = std::max(level - MAX_LEVEL_EVALUATION, 1);
    int sum = 0, weights = 0;
    for (auto grade = levelToSkillMap.lower_bound(first);
         grade != levelToSkillMap.end() && grade->first < level; ++grade) {
        int weight = grade->first - first + 1;
        sum += weight * grade->second;
        weights += weight;
    }
    return weights ? std::clamp(int(std::nearbyint(float(sum) / float(weights))), -10, 10) : 0;
}

int GetBallsForSkill(int skill, int avgBalls, int total, Random& random, ShotBounds bounds) {
    int grade = std::abs(skill);
    if (grade == 0)
        return 0;
    if (grade > 10) {
        LogError("-- this cannot happen -- " + std::to_string(grade));
        return 0;
    }
    float drawn = random.Range(BUCKET_DISTRIBUTION[grade - 1],
                               grade == 10 ? MAX_BUCKET_DISTRIBUTION : BUCKET_DISTRIBUTION[grade]);
    float balls = GetClampedAvg(avgBalls) * drawn * (skill < 0 ? HIGHER_BUCKET_SIZE : -LOWER_BUCKET_SIZE);
    return int(std::nearbyint(
        std::clamp(std::nearbyint(balls), bounds.least * float(total), bounds.most * float(total))));
}

} // namespace orbrush
