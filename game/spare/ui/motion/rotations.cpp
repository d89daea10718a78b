/*
 * Turns objects by themselves, at random or with the tilt of the device. The pendulum and the
 * background both add up a tilt and lay it on the angle they found at the beginning, so the
 * object's own angle is never read back while they turn. They share helpers that pick the axis.
 */
#include "game/spare/ui/motion/rotations.h"

#include "engine/app/application.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "game/spare/ui/touch/tilt_sensor.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<RotatePendulum> ROTATE_PENDULUM("RotatePendulum");
const ComponentName<RotatingBackground> ROTATING_BACKGROUND("RotatingBackground");
const ComponentName<RandomRotation> RANDOM_ROTATION("RandomRotation");
const ComponentName<RotateOnPlayerMoment> ROTATE_ON_PLAYER_MOMENT("RotateOnPlayerMoment");

float AngleAround(const Object& object, bool aroundY) {
    return aroundY ? object.LocalAngles().y : object.Angle();
}

// Around Y the other two angles are written back unchanged.
void Turn(Object& object, bool aroundY, float degrees) {
    if (!aroundY)
        return object.SetAngle(degrees);
    const Vec3 angles = object.LocalAngles();
    object.SetLocalAngles({angles.x, degrees, angles.z});
}

} // namespace

std::vector<IntegerType::Name> NamesOf(RotatePendulum::RotationAxis) {
    return {{"Y", 0}, {"Z", 1}};
}

void RotatePendulum::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, RotatePendulum, lifeTime, rotationSpeed, maxRotation, rotationAxis);
}

void RotatePendulum::OnStarted() {
    initialAngle = AngleAround(GetObject(), rotationAxis == Y);
    angleTilt = 0;
    isIncreasing = true;
}

// The lifetime counts from each enabling, while the tilt carries on from where it stood.
void RotatePendulum::OnEnabled() {
    startTime = App().clock.realTime;
}

void RotatePendulum::OnStep() {
    // The rest of this step still runs, so the object turns once more before it stands.
    if (lifeTime && App().clock.realTime - startTime > *lifeTime)
        SetEnabled(false);
    angleTilt += (isIncreasing ? rotationSpeed : -rotationSpeed) * App().clock.RealStep();
    // At a limit of 10, a tilt of 10.3 becomes 10 and the direction turns downwards; -10.3 becomes
    // -10 and it turns upwards. With a limit of 0 the tilt just grows.
    if (maxRotation > 0 && std::abs(angleTilt) >= maxRotation) {
        isIncreasing = angleTilt < 0;
        angleTilt = Clamp(angleTilt, -maxRotation, maxRotation);
    }
    Turn(GetObject(), rotationAxis == Y, initialAngle + angleTilt);
}

void RotatingBackground::Describe(Members& members) {
    ZibUpdater::Describe(members);
    ORBRUSH_MEMBERS(members, RotatingBackground, rotationSpeed, flip, maxAngleTilt, timeScaleIndependent,
                    rotateYAxis);
}

// The length of the current step, not a time of day: real or game seconds, as timeScaleIndependent
// says.
float RotatingBackground::GetTime() const {
    return timeScaleIndependent ? App().clock.RealStep() : App().clock.GameStep();
}

void RotatingBackground::OnCreated() {
    SetUpdateConfig(0, true);
    initialAngle = AngleAround(GetObject(), rotateYAxis);
}

void RotatingBackground::ZibUpdate() {
    angleTilt += (isIncreasing ? rotationSpeed : -rotationSpeed) * GetTime();
    // With the limit at 360 this takes off a full turn, which can't be seen: 361 becomes 1.
    // Without flip the direction stays as it was.
    if (angleTilt >= maxAngleTilt) {
        angleTilt -= maxAngleTilt;
        isIncreasing = isIncreasing && !flip;
    }
    if (angleTilt <= -maxAngleTilt) {
        angleTilt += maxAngleTilt;
        isIncreasing = isIncreasing || flip;
    }
    Turn(GetObject(), rotateYAxis, initialAngle + angleTilt);
}

void RandomRotation::Describe(Members& members) {
    Component::Describe(members);
    members.Add("resetEveryEnable", &RandomRotation::resetEveryEnable);
}

// With resetEveryEnable off, the turn in OnStarted is the one that remains.
void RandomRotation::OnEnabled() {
    if (resetEveryEnable)
        Turn();
}

void RandomRotation::Turn() {
    GetObject().SetAngle(App().random.Range(-180.0f, 180.0f));
}

void RotateOnPlayerMoment::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, RotateOnPlayerMoment, smooth, tiltAngle, input);
}

void RotateOnPlayerMoment::OnStarted() {
    // A sensor that was set beforehand is kept.
    if (!input)
        input = GetObject().Get<InputTiltSensor>();
}

void RotateOnPlayerMoment::OnStep() {
    // The larger reading decides: 0.2 and 0.5 with a tiltAngle of 90 give a goal of 45 degrees.
    const float goal = tiltAngle * std::max(input->GetVertical(), input->GetHorizontal());
    const float part = Clamp(App().clock.GameStep() * smooth, 0, 1);
    GetObject().SetAngle(LerpAngle(GetObject().Angle(), goal, part));
}

} // namespace orbrush
