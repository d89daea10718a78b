/*
 * Moves an object through a list of points, one stretch after another, forwards or backwards. The
 * overloads store their values and end in the first Tween, which picks the first stretch and puts
 * the object on its starting point. OnStep then moves it along, restarts the timer for each
 * further stretch and calls back after the last one.
 */
#include "game/spare/ui/tweens/tween_position.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<TweenPosition> TWEEN_POSITION("TweenPosition");
} // namespace

void TweenPosition::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TweenPosition, points, duration, animCurve);
}

void TweenPosition::Tween(bool reverse, Action onComplete) {
    const int count = int(points.size());
    // Returning here leaves a tween that is already running untouched, and the new callback is
    // dropped without being called.
    if (count < 2)
        return;
    direction = reverse ? -1 : 1;
    startIndex = reverse ? count - 1 : 0;
    endIndex = startIndex + direction;
    // The division by two is between integers: four points and a duration of 2 give 1 for each of
    // the three stretches.
    singlePointDuration = duration / float(count / 2);
    onTweenComplete = std::move(onComplete);
    isTweening = true;
    timer.Start(singlePointDuration);
    GetObject().SetLocalPosition(points[size_t(startIndex)]);
}

void TweenPosition::Tween(bool reverse, float seconds, Action onComplete) {
    duration = seconds;
    Tween(reverse, std::move(onComplete));
}

void TweenPosition::Tween(std::vector<Vec3> newPoints, float seconds, Action onComplete) {
    points = std::move(newPoints);
    Tween(false, seconds, std::move(onComplete));
}

void TweenPosition::OnStep() {
    if (!isTweening)
        return;
    const float factor = animCurve.At(timer.Part());
    GetObject().SetLocalPosition(Lerp(points[size_t(startIndex)], points[size_t(endIndex)], factor));
    if (!timer.IsOver())
        return;
    // The old end becomes the new start. Over three points, 0 to 1 turns into 1 to 2, and after
    // that the end would be 3, which is outside the list and finishes the tween. In reverse, the
    // end finishes it at -1.
    startIndex = std::exchange(endIndex, endIndex + direction);
    if (endIndex >= 0 && endIndex < int(points.size()))
        return timer.Start(singlePointDuration);
    isTweening = false;
    // The flag and the member are cleared first, so the callback may start a new tween itself.
    if (const Action done = std::exchange(onTweenComplete, nullptr))
        done();
}

} // namespace orbrush
