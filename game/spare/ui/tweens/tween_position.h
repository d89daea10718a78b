#pragma once

#include "engine/motion/curve.h"
#include "engine/object/component.h"
#include "game/ui/tweens/tween_timer.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Moves its object from point to point, in its parent's space. See _TweenPosition for paths with a pace of
/// their own on each stretch.
class TweenPosition final : public Component {
public:
    using Action = std::function<void()>;

    std::vector<Vec3> points;
    /// Of the whole way between two or three points; of half of it between four or five, and so on.
    float duration = 1;
    Curve animCurve; // of each stretch

    /// With fewer than two points nothing happens.
    void Tween(bool reverse, Action onComplete);
    void Tween(bool reverse, float seconds, Action onComplete);
    void Tween(float seconds, Action onComplete) { Tween(false, seconds, std::move(onComplete)); }
    void Tween(std::vector<Vec3> newPoints, float seconds, Action onComplete);
    bool IsTweening() const { return isTweening; }

    void OnStep() override;
    static void Describe(Members& members);

private:
    int startIndex = 0, endIndex = 0; // of the present stretch
    int direction = 1;
    float singlePointDuration = 0;
    TweenTimer timer;
    bool isTweening = false;
    Action onTweenComplete;
};

} // namespace orbrush
