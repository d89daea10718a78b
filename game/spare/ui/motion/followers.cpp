/*
 * Lets objects follow others or fly along a path. The turning followers work step by step in game
 * time and share their turning and moving helpers, differing in the point they look from. The
 * chase is a routine on real time, and the bat leaves its flight to a repeating tween.
 */
#include "game/spare/ui/motion/followers.h"

#include "engine/app/application.h"
#include "engine/motion/path.h"
#include "engine/motion/smoothing.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<RotateToTarget> ROTATE_TO_TARGET("RotateToTarget");
const ComponentName<RotateToTargetCandle> ROTATE_TO_TARGET_CANDLE("RotateToTargetCandle");
const ComponentName<MoveChase> MOVE_CHASE("MoveChase");
const ComponentName<MoveBat> MOVE_BAT("MoveBat");

constexpr float ARRIVED = 0.1f; // units; nearer than that it no longer turns
constexpr float SHORTEST = 0.00001f;

} // namespace

void RotateToTarget::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, RotateToTarget, rotaionSpeed, moveSpeed, target);
}

// Covers a share of the angle still left: at speed 5 and a step of 0.02 s, a tenth. The clamp
// keeps a long frame from turning past the goal.
void RotateToTarget::TurnTo(Vec2 direction) {
    const float goal = std::atan2(direction.y, direction.x) / DEGREES;
    const float part = Clamp(rotaionSpeed * App().clock.GameStep(), 0, 1);
    GetObject().SetAngle(LerpAngle(GetObject().Angle(), goal, part));
}

void RotateToTarget::MoveToTarget() {
    const Vec2 place = GetObject().Position().XY(), goal = target->Position().XY();
    GetObject().SetPosition(MoveTowards(place, goal, moveSpeed * App().clock.GameStep()));
}

void RotateToTarget::OnStep() {
    if (!target)
        return;
    // Taken before the move, since close to the target what remains is too short to give a steady
    // angle.
    const Vec2 goal = target->Position().XY(), direction = goal - GetObject().Position().XY();
    MoveToTarget();
    if ((goal - GetObject().Position().XY()).Length() > ARRIVED)
        TurnTo(direction);
}

void RotateToTargetCandle::OnStep() {
    if (!target)
        return;
    const Vec3 place = GetObject().Position();
    const float length = place.Length();
    const Vec2 from = length > SHORTEST ? place.XY() / length : Vec2();
    TurnTo(target->Position().XY() - from);
    MoveToTarget();
}

void MoveChase::Chase(Ref<Object> dest, float totalTime, std::function<void()> onComplete) {
    StartRoutine(ChaseRoutine(dest, totalTime, std::move(onComplete)));
}

// Each frame takes the same share of the remaining way as of the remaining time, so a moving
// target is still met on time. With 1 s in total and a first frame of 0.1 s, 0.9 s is left and it
// goes a ninth of the way.
Routine MoveChase::ChaseRoutine(Ref<Object> dest, float totalTime, std::function<void()> onComplete) {
    const double start = App().clock.realTime;
    double previous = start;
    for (;;) {
        const Vec2 place = GetObject().Position().XY();
        co_await NextFrame();
        const double now = App().clock.realTime, left = totalTime - (now - start);
        const Vec2 goal = dest->Position().XY();
        // Such a frame would give a share above 1 and overshoot.
        if (left <= 0 || now - previous > left) {
            GetObject().SetPosition(goal);
            break;
        }
        GetObject().SetPosition(Lerp(place, goal, float((now - previous) / left)));
        previous = now;
    }
    if (onComplete)
        onComplete();
}

void MoveBat::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MoveBat, parentPath, movingObject);
}

void MoveBat::OnEnabled() {
    // Enabling again would otherwise add the same points twice.
    pathPoints.clear();
    parentPath->Walk(false, [this](const Object& point) {
        pathPoints.push_back(point.Position());
        return true;
    });
}

void MoveBat::OnStarted() {
    Tween(this).After(0, [this] {
        flight = Tween(movingObject).Move(Path::Through(pathPoints), SECONDS).SetRepeat(-1).Id();
    });
}

// The delayed start belongs to this object and the flight to movingObject, so each is cancelled by
// itself.
void MoveBat::OnDestroyed() {
    App().tweens.Cancel(GetObject());
    App().tweens.Cancel(flight);
}

} // namespace orbrush
