/*
 * Moves a bird's parent object about in a box by switching between rest and walk. Initialize sets
 * the loop going: GoOnLater waits a little and draws one of the two, OnStep ends a rest when its
 * time is up, and the end of a walk leads back to GoOnLater. A paused game halts the count of the
 * rest, and an ended one refuses both states, which ends the loop. The skeleton is fetched in
 * OnStarted, so that has to come before the first change of state.
 */
#include "game/spare/level/baby_bird_movement_controller.h"

#include "engine/app/application.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/level/gameplay_controller.h"
#include "game/ui/widgets/anim_name.h"

#include <cmath>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<BabyBirdMovementController> MOVEMENT("BabyBirdMovementController");

float DrawRest() {
    return App().random.Range(2.0f, 6.0f);
}

} // namespace

EnumNames NamesOf(RescueBirdStates) {
    return {{"None", 0}, {"Idle", 1}, {"Move", 2}, {"Happy", 3}, {"Sad", 4}};
}

void BabyBirdMovementController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BabyBirdMovementController, minX, maxX, minY, maxY, speed);
    m.Operation("Initialize", &BabyBirdMovementController::Initialize);
    m.Operation("StopMovement", &BabyBirdMovementController::StopMovement);
}

void BabyBirdMovementController::OnStarted() {
    spineAnimator = GetObject().Get<Skeleton>();
    idleDuration = DrawRest();
}

void BabyBirdMovementController::Initialize() {
    Vec3 place = Body().LocalPosition();
    // Depth follows height: at y = 0.8 or y = -0.8, z is -0.8. Walk gives its goal a depth by the
    // same rule.
    place.z = -std::abs(place.y);
    Body().SetLocalPosition(place);
    GoOnLater();
}

void BabyBirdMovementController::GoOnLater() {
    Delay(App().random.Range(1.0f, 3.0f), [this] {
        ChangeState(App().random.Unit() > 0.5f ? RescueBirdStates::Idle : RescueBirdStates::Move);
    });
}

void BabyBirdMovementController::OnStep() {
    const bool isPaused = GameplayController::HasInstance() && GameplayController::Instance()->gamePaused;
    if (isPaused || currentState != RescueBirdStates::Idle)
        return;
    tempCounter += App().clock.GameStep();
    if (tempCounter <= idleDuration)
        return;
    tempCounter = 0;
    // Drawn anew for each rest, so the bird doesn't fall into a rhythm.
    idleDuration = DrawRest();
    ChangeState(RescueBirdStates::Move);
}

void BabyBirdMovementController::ChangeState(RescueBirdStates newState) {
    const bool isOver = GameplayController::HasInstance() && GameplayController::Instance()->gameEnded;
    const bool isBusy = newState == RescueBirdStates::Idle || newState == RescueBirdStates::Move;
    // Happy and Sad still get through after the end. They only set the state, and OnStep counts no
    // rest in them.
    if (isOver && isBusy)
        return;
    if (newState == RescueBirdStates::Move)
        Walk();
    else if (newState == RescueBirdStates::Idle)
        spineAnimator->Play(AnimName::BirdAnimation::Idle[0], true);
    currentState = newState;
}

void BabyBirdMovementController::Walk() {
    spineAnimator->Play(AnimName::BirdAnimation::Walk, true);
    const Vec3 from = Body().LocalPosition();
    const Vec2 to{App().random.Range(minX, maxX), App().random.Range(minY, maxY)};
    Body().SetLocalAngles({0, to.x > from.x ? 0.0f : -180.0f, 0});
    // Otherwise two tweens could pull at the same parent.
    walk.Cancel();
    // The time is the way divided by the speed, so each walk has the same pace: 1 unit at 0.5
    // takes 2 seconds. The speed must be above 0.
    walk = Tween(&Body()).MoveLocal({to.x, to.y, -std::abs(to.y)}, (to - from.XY()).Length() / speed);
    // The tween belongs to the parent and may end after this component is gone, hence a Ref that
    // can be asked instead of a bare this.
    walk.OnComplete([self = Ref<BabyBirdMovementController>(this)] {
        if (self)
            self->GoOnLater();
    });
}

} // namespace orbrush
