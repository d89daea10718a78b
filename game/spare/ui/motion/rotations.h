#pragma once

#include "engine/object/component.h"
#include "engine/reflect/type.h"
#include "game/core/updater.h"

#include <optional>
#include <vector>

namespace orbrush {

class InputTiltSensor;

/// Swings its object to and fro, in real time.
class RotatePendulum final : public Component {
public:
    enum RotationAxis { Y, Z };

    std::optional<float> lifeTime; // seconds, then it stands
    float rotationSpeed = 2;       // degrees a second
    float maxRotation = 10;        // to each side; 0 goes round and round
    RotationAxis rotationAxis = Z;

    void OnStarted() override;
    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    float angleTilt = 0, initialAngle = 0;
    bool isIncreasing = true;
    double startTime = 0;
};

std::vector<IntegerType::Name> NamesOf(RotatePendulum::RotationAxis);

/// Turns what is behind everything, for ever or to and fro.
class RotatingBackground final : public ZibUpdater {
public:
    float rotationSpeed = 10; // degrees a second
    bool flip = false;        // turns back at maxAngleTilt
    float maxAngleTilt = 360;
    bool timeScaleIndependent = true;
    bool rotateYAxis = false;

    float GetTime() const;

    void OnCreated() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    float angleTilt = 0, initialAngle = 0;
    bool isIncreasing = true;
};

/// Stands in another direction each time.
class RandomRotation final : public Component {
public:
    bool resetEveryEnable = true;

    void OnStarted() override { Turn(); }
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Turn();
};

/// Leans as the player leans the device. Needs an InputTiltSensor beside it.
class RotateOnPlayerMoment final : public Component {
public:
    float smooth = 2;
    float tiltAngle = 90; // degrees
    Ref<InputTiltSensor> input;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
