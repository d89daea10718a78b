#include "game/spare/ui/motion/rotations.h"

#include "engine/app/application.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "game/ui/touch/tilt_sensor.h"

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
    members.Add("lifeTime", &RotatePendulum::lifeTime);
    members.Add("rotationSpeed", &RotatePendulum::rotationSpeed);
    members.Add("maxRotation", &RotatePendulum::maxRotation);
    members.Add("rotationAxis", &RotatePendulum::rotationAxis);
}

void RotatePendulum::OnStarted() {
    initialAngle = AngleAround(GetObject(), rotationAxis == Y);
    angleTilt = 0;
    isIncreasing = true;
}

void RotatePendulum::OnEnabled() {
    startTime = App().clock.realTime;
}

void RotatePendulum::OnStep() {
    if (lifeTime && App().clock.realTime - startTime > *lifeTime)
        SetEnabled(false);
    angleTilt += (isIncreasing ? rotationSpeed : -rotationSpeed) * App().clock.RealStep();
    if (maxRotation > 0 && std::abs(angleTilt) >= maxRotation) {
        isIncreasing = angleTilt < 0;
        angleTilt = Clamp(angleTilt, -maxRotation, maxRotation);
    }
    Turn(GetObject(), rotationAxis == Y, initialAngle + angleTilt);
}

void RotatingBackground::Describe(Members& members) {
    ZibUpdater::Describe(members);
    members.Add("rotationSpeed", &RotatingBackground::rotationSpeed);
    members.Add("flip", &RotatingBackground::flip);
    members.Add("maxAngleTilt", &RotatingBackground::maxAngleTilt);
    members.Add("timeScaleIndependent", &RotatingBackground::timeScaleIndependent);
    members.Add("rotateYAxis", &RotatingBackground::rotateYAxis);
}

float RotatingBackground::GetTime() const {
    return timeScaleIndependent ? App().clock.RealStep() : App().clock.GameStep();
}

void RotatingBackground::OnCreated() {
    SetUpdateConfig(0, true);
    initialAngle = AngleAround(GetObject(), rotateYAxis);
}

void RotatingBackground::ZibUpdate() {
    angleTilt += (isIncreasing ? rotationSpeed : -rotationSpeed) * GetTime();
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

void RandomRotation::OnEnabled() {
    if (resetEveryEnable)
        Turn();
}

void RandomRotation::Turn() {
    GetObject().SetAngle(App().random.Range(-180.0f, 180.0f));
}

void RotateOnPlayerMoment::Describe(Members& members) {
    Component::Describe(members);
    members.Add("smooth", &RotateOnPlayerMoment::smooth);
    members.Add("tiltAngle", &RotateOnPlayerMoment::tiltAngle);
    members.Add("input", &RotateOnPlayerMoment::input);
}

void RotateOnPlayerMoment::OnStarted() {
    if (!input)
        input = GetObject().Get<InputTiltSensor>();
}

void RotateOnPlayerMoment::OnStep() {
    const float goal = tiltAngle * std::max(input->GetVertical(), input->GetHorizontal());
    const float part = Clamp(App().clock.GameStep() * smooth, 0, 1);
    GetObject().SetAngle(LerpAngle(GetObject().Angle(), goal, part));
}

} // namespace orbrush
