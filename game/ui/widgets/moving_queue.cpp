/*
 * Moves an object by tweens, straight or in a jump of two legs. Both kinds of move first cancel
 * what runs on the object, and so does disabling it.
 */
#include "game/ui/widgets/moving_queue.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<MovingQueue> MOVING_QUEUE("MovingQueue");

} // namespace

void MovingQueue::OnDisabled() {
    App().tweens.Cancel(GetObject());
}

void MovingQueue::moveTo(Vec3 destination, float duration, bool rotateX, std::function<void()> onComplete) {
    App().tweens.Cancel(GetObject());
    Object& object = GetObject();
    // Chosen before the move starts, while the position still tells the direction: 180 degrees
    // towards larger x or straight up, 0 towards smaller.
    if (rotateX)
        object.SetLocalAngles({0, destination.x >= object.Position().x ? 180.0f : 0.0f, 0});
    Tween(this).Move(destination, duration).OnComplete(std::move(onComplete));
}

void MovingQueue::JumpTo(float jumpTime, float jumpHeight, Vec3 finalPos) {
    App().tweens.Cancel(GetObject());
    const Vec3 start = GetObject().Position();
    // From (0, 0) to (4, 1) with height 2, the top is at (2, 2). The way up takes 70 percent of
    // the time; the way down is started when it completes.
    const Vec3 apex{(start.x + finalPos.x) / 2, start.y + jumpHeight, 0};
    Tween(this).Move(apex, jumpTime * 0.7f).SetEase(Ease::InQuad).OnComplete([this, finalPos, jumpTime] {
        Tween(this).Move(finalPos, jumpTime * 0.3f).SetEase(Ease::OutQuad);
    });
}

} // namespace orbrush
