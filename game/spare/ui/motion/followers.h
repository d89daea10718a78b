#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"
#include "engine/object/routine.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Flies to a target, its right side ahead.
class RotateToTarget : public Component {
public:
    float rotaionSpeed = 5; // how quickly it turns
    float moveSpeed = 1;    // units a second
    Ref<Object> target;

    void OnStep() override;
    static void Describe(Members& members);

protected:
    void TurnTo(Vec2 direction);
    void MoveToTarget();
};

/// The same for a candle, which looks at its target from the middle of the scene.
class RotateToTargetCandle final : public RotateToTarget {
public:
    void OnStep() override;
};

/// Comes to a target at a set time, however that moves.
class MoveChase final : public Component {
public:
    /// In seconds of real time.
    void Chase(Ref<Object> dest, float totalTime, std::function<void()> onComplete);

private:
    Routine ChaseRoutine(Ref<Object> dest, float totalTime, std::function<void()> onComplete);
};

/// Lets something fly through a path and all points below it, over and over.
class MoveBat final : public Component {
public:
    static constexpr float SECONDS = 7.5f; // for each pass

    Ref<Object> parentPath, movingObject;

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    std::vector<Vec3> pathPoints;
    int flight = 0; // tween
};

} // namespace orbrush
