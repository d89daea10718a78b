#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"

namespace orbrush {

/// For the impatient: when a level has ended, a tap hurries its closing scenes along, and a second quick one
/// at the same place does so again.
class TouchDetector final : public Component {
public:
    bool CheckOnlyInGamePlay = true;
    float timeOffset = 0.2f;        // seconds of game time between the two taps
    float distanceOffset = 18;      // pixels between them
    float TouchResetOffset = 0.25f; // until a tap is a first one again

    /// The first one that was created.
    static Ref<TouchDetector> instance();

    bool CheckTimeGapOnTouch(float ResetTime) const;
    bool CheckTouchPos(float value) const { return value <= distanceOffset; }
    void SkipAnimation();

    void OnCreated() override;
    void OnLateStep() override;
    static void Describe(Members& members);

private:
    void Tapped(Vec2 place);

    Vec2 touchPoint;
    int touchCount = 0;
    double timeCounter = 0; // when the first tap came
    float deltaPos = 0;
};

} // namespace orbrush
