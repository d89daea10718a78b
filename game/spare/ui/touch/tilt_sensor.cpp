/*
 * Smooths the device's acceleration at each step and offers its direction as horizontal and
 * vertical tilt, scaled by the multipliers.
 */
#include "game/spare/ui/touch/tilt_sensor.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<InputTiltSensor> INPUT_TILT_SENSOR("InputTiltSensor");
constexpr float SHORTEST = 0.00001f;
} // namespace

void InputTiltSensor::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, InputTiltSensor, LowPassKernelWidthInSeconds, androidSpeedMultiplier,
                    ySpeedMultiplier);
}

void InputTiltSensor::OnStarted() {
    // Starting from a real reading avoids a slide up from zero in the first moments.
    lowPassValue = App().input.acceleration;
}

void InputTiltSensor::OnStep() {
    const float seconds = App().clock.GameStep();
    // The share of the way to the new reading: a step of 0.02 with a width of 0.1 goes a fifth. A
    // width of 0 or less takes readings unsmoothed.
    const float part =
        LowPassKernelWidthInSeconds > 0 ? Clamp(seconds / LowPassKernelWidthInSeconds, 0, 1) : 1;
    lowPassValue = Lerp(lowPassValue, App().input.acceleration, part);
}

Vec3 InputTiltSensor::getNormAcceleration() const {
    const float length = lowPassValue.Length();
    // A vector of almost no length has no usable direction and would divide by nearly zero, so it
    // counts as no tilt.
    return length > SHORTEST ? lowPassValue * (1 / length) : Vec3();
}

float InputTiltSensor::GetHorizontal() const {
    return androidSpeedMultiplier * getNormAcceleration().x;
}
float InputTiltSensor::GetVertical() const {
    return ySpeedMultiplier * androidSpeedMultiplier * getNormAcceleration().y;
}

} // namespace orbrush
