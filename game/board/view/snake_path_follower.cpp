/*
 * Turns a path into curves of direction that particles follow over their life, while the object
 * itself keeps to a moving target. StartFollowingPath() sets up the particles first, then replaces
 * the routine that follows the target.
 */
#include "game/board/view/snake_path_follower.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/motion/particles/particles.h"

namespace orbrush {
namespace {
const ComponentName<SnakePathFollower> SNAKE_PATH_FOLLOWER("SnakePathFollower");
} // namespace

void SnakePathFollower::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, SnakePathFollower, travelSpeed, particleSys);
}

void SnakePathFollower::StartFollowingPath(std::vector<Vec3> path, Ref<Object> t, float sec) {
    wayPoints = std::move(path);
    UpdateParticleSystem();
    // An older routine would otherwise hide the first child while the new one still needs it.
    StopRoutines();
    StartRoutine(FollowTransform(t, sec));
}

/// Over its life a particle goes along each stretch for that stretch's share of the path.
void SnakePathFollower::UpdateParticleSystem() {
    totalDisctance = 0;
    for (size_t i = 1; i < wayPoints.size(); ++i)
        totalDisctance += (wayPoints[i] - wayPoints[i - 1]).Length();
    // Needs a speed other than 0.
    timeTaken = totalDisctance / travelSpeed;

    std::vector<Curve::Key> x{{}}, y{{}};
    float time = 0;
    for (size_t i = 1; i < wayPoints.size(); ++i) {
        const Vec3 way = wayPoints[i] - wayPoints[i - 1];
        const float length = way.Length();
        // Points that coincide give no direction, instead of a division by 0.
        const Vec3 direction = length > 0.00001f ? way * (1 / length) : Vec3();
        const float end = time + (totalDisctance > 0 ? length / totalDisctance : 0);
        // Two keys hold the direction through a stretch. Lengths of 1 and 3 give keys at 0 and
        // 0.25, then at 0.25 and 1, so the turn is sharp.
        for (float at : {time, end}) {
            x.push_back({at, direction.x});
            y.push_back({at, direction.y});
        }
        time = end;
    }
    curves = {Curve(std::move(x)), Curve(std::move(y))};
    for (const Ref<Particles>& particles : particleSys) {
        particles->life = timeTaken;
        particles->velocityX = curves[0];
        particles->velocityY = curves[1];
        particles->velocityScale = travelSpeed * ART_UNITS;
    }
}

Routine SnakePathFollower::FollowTransform(Ref<Object> t, float sec) {
    Object& trail = GetObject().Child(0);
    trail.SetActive(true);
    // Ends early if the target is gone; the child is hidden either way.
    for (; t && sec > 0; sec -= App().clock.GameStep()) {
        GetObject().SetPosition(t->Position());
        co_await NextFrame();
    }
    GetObject().Child(0).SetActive(false);
}

} // namespace orbrush
