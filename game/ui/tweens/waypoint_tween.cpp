/*
 * Flies an object from point to point, one timed stretch after another. Tween sets it on the first
 * point and starts the timer; OnStep places it between the two ends of the stretch and, when the
 * time is up, turns to the next. After the last point, End stops the flight and tells the
 * listeners. The text functions read and write the curves that shape each stretch.
 */
#include "game/ui/tweens/waypoint_tween.h"

#include "engine/base/text.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {
const ComponentName<_TweenPosition> TWEEN_POSITION("_TweenPosition");
} // namespace

// One curve is copied to all axes; with two, z keeps what it held. When an axis fails, those
// before it may already have been changed.
bool ParseText(TweenCurve& curve, std::string_view text, std::string& problem) {
    const std::vector<std::string_view> parts = Split(text, ',');
    if (parts.size() > 3) {
        problem = "\"" + std::string(text) + "\" should be a curve for each axis";
        return false;
    }
    Curve* axes[] = {&curve.x, &curve.y, &curve.z};
    for (size_t i = 0; i < parts.size(); ++i)
        if (!ParseText(*axes[i], Trim(parts[i]), problem))
            return false;
    if (parts.size() == 1)
        curve.y = curve.z = curve.x;
    return true;
}

std::string FormatText(const TweenCurve& curve) {
    return FormatText(curve.x) + ", " + FormatText(curve.y) + ", " + FormatText(curve.z);
}

void _TweenPosition::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, _TweenPosition, waypoints, tweenCurves, durations, totalDuration, deactiveOnEnd,
                    useLocalPosition, onReachWaypoint, onTweenComplete);
}

// Starts over even during a flight. Backwards through 4 points, it stands on number 3 and flies to
// 2 first. With fewer than two points nothing moves and neither callback is called.
void _TweenPosition::Tween(std::vector<Vec3> pointsToTravel, bool reverse, float seconds,
                           PointReached onReachPoint, Complete onComplete) {
    waypoints = std::move(pointsToTravel);
    totalDuration = seconds;
    reached = std::move(onReachPoint);
    complete = std::move(onComplete);
    isTweening = waypoints.size() > 1;
    if (!isTweening)
        return;
    tweenDirection = reverse ? -1 : 1;
    durationIndex = 0;
    startPostion = reverse ? waypoints.back() : waypoints.front();
    currentWaypoint = reverse ? int(waypoints.size()) - 2 : 1;
    SetFinalPosition(startPostion);
    StartStretch();
}

void _TweenPosition::SetFinalPosition(Vec3 position) {
    useLocalPosition ? GetObject().SetLocalPosition(position) : GetObject().SetPosition(position);
}

void _TweenPosition::StartStretch() {
    timer.Start(totalDuration * ShareOfStretch());
}

// Goes by the count of stretches flown, so a flight backwards also begins with the first duration.
// Without durations, 5 points give each stretch a quarter of the time.
float _TweenPosition::ShareOfStretch() const {
    return durationIndex < durations.size() ? durations[durationIndex] : 1 / float(waypoints.size() - 1);
}

/// Each belongs to the stretch before a waypoint; flown backwards, the last one comes to the very first
/// waypoint, which has none, and takes that of the second.
const TweenCurve& _TweenPosition::CurveOfStretch() const {
    static const TweenCurve STRAIGHT;
    const size_t index = size_t(std::max(0, currentWaypoint - 1));
    return index < tweenCurves.size() ? tweenCurves[index] : STRAIGHT;
}

void _TweenPosition::OnStep() {
    if (!isTweening)
        return;
    const Vec3 end = waypoints[size_t(currentWaypoint)];
    const TweenCurve& curve = CurveOfStretch();
    const float part = timer.Part();
    SetFinalPosition({Lerp(startPostion.x, end.x, curve.x.At(part)),
                      Lerp(startPostion.y, end.y, curve.y.At(part)),
                      Lerp(startPostion.z, end.z, curve.z.At(part))});
    if (!timer.IsOver())
        return;
    // The next stretch begins at the waypoint itself, not where the curves left the object, so no
    // error adds up.
    startPostion = end;
    currentWaypoint += tweenDirection;
    // The last waypoint is not announced as reached: of points 0, 1 and 2, arriving at 1 reports
    // 2, and arriving at 2 goes straight to End.
    if (currentWaypoint < 0 || currentWaypoint >= int(waypoints.size()))
        return End();
    ++durationIndex;
    // Started before the listeners are told, so that a new Tween from one of them keeps its own
    // timer.
    StartStretch();
    onReachWaypoint(currentWaypoint);
    // Called through a copy, because the callback may call Tween, which replaces the member while
    // it runs.
    if (const PointReached call = reached)
        call(currentWaypoint);
}

// The flag falls first, so that a listener can start another flight and the last test can notice
// it. Otherwise deactiveOnEnd decides whether the object is switched off or on.
void _TweenPosition::End() {
    isTweening = false;
    onTweenComplete();
    if (const Complete done = std::exchange(complete, nullptr))
        done();
    if (!isTweening) // nobody has sent it on
        GetObject().SetActive(!deactiveOnEnd);
}

} // namespace orbrush
