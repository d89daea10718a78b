#include "game/ui/widgets/moving_queue.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MovingQueue> MOVING_QUEUE("MovingQueue");

constexpr float ARRIVED = 0.05f;

} // namespace

void MovingQueue::Halt() {
    App().tweens.Cancel(GetObject());
    if (resting)
        GetObject().SetLocalPosition(*resting); // nothing stays in mid-air
    resting.reset();
}

void MovingQueue::moveTo(Vec3 destination, float duration, bool rotateX, std::function<void()> onComplete) {
    Halt();
    Object& object = GetObject();
    if (rotateX)
        object.SetLocalAngles({0, destination.x >= object.Position().x ? 180.0f : 0.0f, 0});
    Tween(this).Move(destination, duration).OnComplete(std::move(onComplete));
}

void MovingQueue::Jump(float jumpTime, float displacement) {
    Hop({{displacement, jumpTime * 0.5f}, {0, jumpTime * 0.5f}});
}

void MovingQueue::DoubleJump(float jumpTime, float displacement) {
    Hop({{displacement, jumpTime * 0.3f},
         {displacement * 0.7f, jumpTime * 0.1f},
         {displacement * 1.8f, jumpTime * 0.3f},
         {0, jumpTime * 0.3f}});
}

void MovingQueue::Hop(std::vector<HopPart> parts, size_t next) {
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

void MovingQueue::JumpTo(float jumpTime, float jumpHeight, Vec3 finalPos) {
    Halt();
    const Vec3 start = GetObject().Position();
    const Vec3 apex{(start.x + finalPos.x) / 2, start.y + jumpHeight, 0};
    Tween(this).Move(apex, jumpTime * 0.7f).SetEase(Ease::InQuad).OnComplete([this, finalPos, jumpTime] {
        Tween(this).Move(finalPos, jumpTime * 0.3f).SetEase(Ease::OutQuad);
    });
}

void MovingQueue::moveToLocal(Vec3 destination, float duration, Vec3 manipulate,
                              std::function<void()> nextAction) {
    StopRoutines();
    StartRoutine(TweenToLocal(destination, duration, manipulate, std::move(nextAction)));
}

Routine MovingQueue::TweenToLocal(Vec3 destination, float duration, Vec3 manipulate,
                                  std::function<void()> nextAction) {
    Object& object = GetObject();
    const Vec3 start = object.LocalPosition();
    for (float elapsed = 0;
         elapsed < duration && (destination - object.LocalPosition()).Length() >= ARRIVED;) {
        elapsed += App().clock.GameStep();
        const float swing = std::clamp(PingPong(elapsed, duration / 2), 0.0f, 1.0f);
        object.SetLocalPosition(Lerp(start, destination, std::min(elapsed / duration, 1.0f)) +
                                manipulate * swing);
        co_await NextFrame();
    }
    object.SetLocalPosition(destination);
    if (nextAction)
        nextAction();
    if (Ref<ZibAudioSource> sound = object.Get<ZibAudioSource>())
        sound->Play();
}

} // namespace orbrush
