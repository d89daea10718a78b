#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Shows how much of something is done. The fill grows within its parent, from the left.
class ProgressBar final : public Component {
public:
    float minimum = 0, maximum = 1;
    Ref<Object> fill;
    float smallestFill = 0; // in units: a picture with round ends can't be narrower

    float Value() const { return value; }
    /// Jumps to a value, or runs to it in some seconds of real time.
    void SetValue(float newValue) { SetValue(newValue, 0); }
    void SetValue(float newValue, float seconds);

    void OnEnabled() override { ShowValue(); }
    void OnMembersChanged() override { ShowValue(); }
    void OnRectChanged() override { ShowValue(); }
    static void Describe(Members& members);

private:
    void ShowValue();
    float value = 0;
    int running = 0; // tween
};

} // namespace orbrush
