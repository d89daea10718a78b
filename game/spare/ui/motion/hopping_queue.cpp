/*
 * Makes an object hop on the spot or glide to another place in its parent. Hops are lists of
 * heights and times that run as a chain of tweens, measured from a resting place that is
 * remembered until the chain ends or is halted. Glides are routines, and a new one replaces the
 * last.
 */
#include "game/spare/ui/motion/hopping_queue.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/smoothing.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<HoppingQueue> HOPPING_QUEUE("HoppingQueue");

constexpr float NEAR_ENOUGH = 0.05f;

} // namespace

void HoppingQueue::Jump(float jumpTime, float displacement) {
    Hop({{displacement, jumpTime * 0.5f}, {0, jumpTime * 0.5f}});
}

void HoppingQueue::DoubleJump(float jumpTime, float displacement) {
    // The shares of the time add up to 1. With a displacement of 10 it rises to 10, sinks to 7,
    // rises to 18 and lands at 0.
    Hop({{displacement, jumpTime * 0.3f},
         {displacement * 0.7f, jumpTime * 0.1f},
         {displacement * 1.8f, jumpTime * 0.3f},
         {0, jumpTime * 0.3f}});
}

// Runs one part and calls itself for the next. A hop that interrupts another keeps the old resting
// place, or the height reached in mid-air would become the new ground.
void HoppingQueue::Hop(std::vector<HopPart> parts, size_t next) {
    if (next == 0)
        App().tweens.Cancel(GetObject()); // from wherever the last hop has got to
    if (!resting)
        resting = GetObject().LocalPosition();
    if (next == parts.size())
        return Halt();
    const HopPart part = parts[next];
    Tween(this)
        .MoveLocal(Axis::Y, resting->y + part.height, part.seconds)
        .SetEase(Ease::InOutQuad)
        .OnComplete([this, parts = std::move(parts), next] { Hop(parts, next + 1); });
}

void HoppingQueue::moveToLocal(Vec3 destination, float duration, Vec3 manipulate,
                               std::function<void()> nextAction) {
    StopRoutines();
    StartRoutine(TweenToLocal(destination, duration, manipulate, std::move(nextAction)));
}

Routine HoppingQueue::TweenToLocal(Vec3 destination, float duration, Vec3 manipulate,
                                   std::function<void()> nextAction) {
    Object& object = GetObject();
    const Vec3 start = object.LocalPosition();
    for (float elapsed = 0;
         elapsed < duration && (destination - object.LocalPosition()).Length() >= NEAR_ENOUGH;) {
        elapsed += App().clock.GameStep();
        // Rises from 0 to the middle of the glide and falls back, but stays at 1 at most: over 4 s
        // the full swing holds from second 1 to second 3.
        const float swing = std::clamp(PingPong(elapsed, duration / 2), 0.0f, 1.0f);
        object.SetLocalPosition(Lerp(start, destination, std::min(elapsed / duration, 1.0f)) +
                                manipulate * swing);
        co_await NextFrame();
    }
    // Makes the end exact when the loop stopped within NEAR_ENOUGH, and is the whole move when
    // duration is 0.
    object.SetLocalPosition(destination);
    if (nextAction)
        nextAction();
    if (Ref<ZibAudioSource> sound = object.Get<ZibAudioSource>())
        sound->Play();
}

// With no hop under way resting is empty, and the object stays where it is.
void HoppingQueue::Halt() {
    App().tweens.Cancel(GetObject());
    if (resting)
        GetObject().SetLocalPosition(*resting); // nothing stays in mid-air
    resting.reset();
}

} // namespace orbrush
