/*
 * Pulls the live particles of its object towards a target on each step until a timer runs out,
 * then calls back once. Starting a tween only sets the flag and the timer, while the step does the
 * moving.
 */
#include "game/spare/ui/tweens/tween_particle.h"

#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<TweenParticle> TWEEN_PARTICLE("TweenParticle");
} // namespace

void TweenParticle::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TweenParticle, target, duration);
}

void TweenParticle::OnStarted() {
    ps = GetObject().Get<Particles>();
}

void TweenParticle::Tween(float seconds, Ref<Object> newTarget, Action newOnComplete) {
    duration = seconds;
    target = newTarget;
    onComplete = std::move(newOnComplete);
    Tween();
}

void TweenParticle::Tween() {
    isTweening = true;
    timer.Start(duration);
}

void TweenParticle::OnStep() {
    if (!isTweening)
        return;
    // Particles that are not kept in world space have positions local to this object, so the
    // target is converted before the two are mixed.
    const Vec2 place = target->Position().XY(), goal = ps->inWorld ? place : GetObject().ToLocal(place);
    const float part = Clamp(timer.Elapsed(), 0, 1); // of the way that is left; seconds, not a share of them
    // Each particle starts from where it is now: at 0.5 seconds every step halves its remaining
    // distance, and from 1 second on it lands on the goal at once.
    for (Particle& particle : ps->Live())
        particle.position = Lerp(particle.position, goal, part);
    if (!timer.IsOver())
        return;
    isTweening = false;
    // The member is emptied before the call, so a callback that starts another tween does not lose
    // the new callback.
    if (const Action done = std::exchange(onComplete, nullptr))
        done();
}

} // namespace orbrush
