#pragma once

#include "engine/base/random.h"

#include <map>

namespace orbrush {

/// How a won level is graded, and what the grades of the past do to the shots of the next one.
constexpr int MAX_LEVEL_EVALUATION = 100;
constexpr int MINIMUM_DATA_POINTS = 5;

/// How far help and hindrance may change a level's shots, as parts of them.
struct ShotBounds {
    float least = -0.35f, most = 0.75f;
    int Clamp(int shots, int change) const;
};

/// -10 (far worse than average) to 10 (far better).
int CalculateSkill(int level, int ballsUsed, int avgBalls);
/// The weighted mean of the grades of the last hundred levels; later levels weigh more.
int GetPastSkillScore(const std::map<int, int>& levelToSkillMap, int level);
/// Shots to add (weak players) or, below 0, to take away (strong ones).
int GetBallsForSkill(int skill, int avgBalls, int total, Random& random, ShotBounds bounds = {-0.35f, 0.5f});

} // namespace orbrush
