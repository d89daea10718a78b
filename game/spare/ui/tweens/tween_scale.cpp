/*
 * Scales an object between two sizes along a curve. Starting forwards, in reverse or after a delay
 * leads to Run, which stores both ends and the callback, starts the timer and applies the first
 * scale. OnStep does the rest and calls back at the end.
 */
#include "game/spare/ui/tweens/tween_scale.h"

#include "engine/object/component_type.h"
#include "game/core/log.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<TweenScale> TWEEN_SCALE("TweenScale");
} // namespace

void TweenScale::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TweenScale, from, to, duration, animCurve, showOnEnable);
    members.Operation("StartTween", &TweenScale::StartPlain);
}

void TweenScale::StartTween(float seconds, Action newOnComplete) {
    // The field itself is changed, so later calls that name no duration use this one too.
    duration = seconds;
    StartTween(std::move(newOnComplete));
}

void TweenScale::StartTween(Vec3 newFrom, Vec3 newTo, float seconds, Action newOnComplete) {
    from = newFrom;
    to = newTo;
    StartTween(seconds, std::move(newOnComplete));
}

void TweenScale::ReverseTween(float seconds, Action newOnComplete) {
    duration = seconds;
    ReverseTween(std::move(newOnComplete));
}

void TweenScale::DelayTween(float delaySecond, Action newOnComplete) {
    onComplete = std::move(newOnComplete);
    StartRoutine(StartAfter(delaySecond));
}

Routine TweenScale::StartAfter(float seconds) {
    co_await Seconds(seconds);
    // The scales and the duration are read only now, so changes made during the wait still count.
    // The callback is passed as a copy, which Run moves back into the same member.
    StartTween(onComplete);
}

void TweenScale::Run(Vec3 newStart, Vec3 newEnd, Action newOnComplete) {
    start = newStart;
    end = newEnd;
    onComplete = std::move(newOnComplete);
    isTweening = true;
    timer.Start(duration);
    // Without this the object would keep its old scale until the next step.
    GetObject().SetLocalScale(start);
}

void TweenScale::OnEnabled() {
    if (showOnEnable)
        StartTween([this] { ZibLog::Dbg("It has its full size", this); });
}

void TweenScale::OnStep() {
    if (!isTweening)
        return;
    GetObject().SetLocalScale(Lerp(start, end, animCurve.At(timer.Part())));
    if (!timer.IsOver())
        return;
    isTweening = false;
    // Taking the callback out before the call lets it start another tween with a callback of its
    // own.
    if (const Action done = std::exchange(onComplete, nullptr))
        done();
}

} // namespace orbrush
