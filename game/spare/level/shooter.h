#pragma once

#include "engine/object/object.h"

namespace orbrush {

class BubbleBoardView;

/// Turns the whole board, from the object above it. What is turned out of the field falls.
class Shooter final : public Component {
public:
    static constexpr float WALL_OFFSET = 0.1f;

    float rotationUnit = 0; // degrees a turn

    // --- For the screen's controls
    void OnLeftShoot() { Turn(1); }
    void OnRightShoot() { Turn(-1); }

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Turn(float angle);
    void DropTurnedOut();

    Ref<BubbleBoardView> bubbleBoard; // the one below it
    bool rotationTriggered = false;
    float newRotation = 0; // degrees, where the turn ends
};

} // namespace orbrush
