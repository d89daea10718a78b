#pragma once

#include "engine/motion/curve.h"
#include "game/core/singleton.h"

#include <array>
#include <vector>

namespace orbrush {

class Particles;

/// Sends particles along a path: sparks that run ahead of a snake.
class SnakePathFollower final : public ZibSingletonScene<SnakePathFollower> {
public:
    std::vector<Vec3> wayPoints;
    float travelSpeed = 1;    // world units a second
    float totalDisctance = 9; // of the present path
    float timeTaken = 1;      // the life of a particle
    std::vector<Ref<Particles>> particleSys;
    std::array<Curve, 2> curves; // x and y: the direction over a particle's life

    /// Its first child is shown, and follows `t`, for that many seconds.
    void StartFollowingPath(std::vector<Vec3> path, Ref<Object> t, float sec);
    void UpdateParticleSystem();

    static void Describe(Members& members);

private:
    Routine FollowTransform(Ref<Object> t, float sec);
};

} // namespace orbrush
