/*
 * Holds the settings and the running state of a scale tween. The settings can be filled in by a
 * template or by the longer overloads, and each start copies them into the running state that the
 * steps read.
 */
#pragma once

#include "engine/motion/curve.h"
#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/ui/tweens/tween_timer.h"

#include <functional>

namespace orbrush {

/// Grows or shrinks its object from one scale to another.
class TweenScale final : public Component {
public:
    using Action = std::function<void()>;

    Vec3 from, to{1, 1, 1};
    float duration = 0.5f;
    Curve animCurve; // may swing beyond the ends
    bool showOnEnable = false;

    void StartTween(Action onComplete = nullptr) { Run(from, to, std::move(onComplete)); }
    void StartTween(float seconds, Action onComplete);
    void StartTween(Vec3 start, Vec3 end, float seconds, Action onComplete);
    // The ends are swapped for this run only; the fields stay as they are, so the next StartTween
    // goes forwards again.
    void ReverseTween(Action onComplete = nullptr) { Run(to, from, std::move(onComplete)); }
    void ReverseTween(float seconds, Action onComplete);
    void DelayTween(float delaySecond, Action onComplete);
    // A tween that still waits in DelayTween does not count as running.
    bool IsTweening() const { return isTweening; }

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Run(Vec3 newStart, Vec3 newEnd, Action newOnComplete);
    Routine StartAfter(float seconds);
    // Gives Describe a function without parameters to register, as default arguments are not part
    // of a member pointer's type.
    void StartPlain() { StartTween(); }

    // Kept apart from the settings, so changing those halfway does not disturb the present run.
    Vec3 start, end;
    TweenTimer timer;
    bool isTweening = false;
    Action onComplete;
};

} // namespace orbrush
