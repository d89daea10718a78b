#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"

namespace orbrush {

/// How the device is held, without its trembling.
class InputTiltSensor final : public Component {
public:
    float LowPassKernelWidthInSeconds = 1 / 30.0f; // the shorter, the quicker it follows
    float androidSpeedMultiplier = 2.2f;
    float ySpeedMultiplier = 1.3f;

    Vec3 getAcceleration() const { return lowPassValue; }
    Vec3 getNormAcceleration() const; // of length 1, or zero
    float GetHorizontal() const;
    float GetVertical() const;
    void ResetX() { lowPassValue.x = 0; }
    void ResetY() { lowPassValue.y = 0; }
    void ResetZ() { lowPassValue.z = 0; }

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    Vec3 lowPassValue;
};

} // namespace orbrush
