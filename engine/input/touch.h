#pragma once

#include "engine/base/vector.h"

namespace orbrush {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

/// One finger on the screen, or the mouse with its button down, as it stands in this step.
/// Places are pixels of the game's picture, from its lower left corner.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 delta; // since the last step
    TouchPhase phase = TouchPhase::Began;
    int tapCount = 1; // 2 for the second of two quick taps at one place

    bool IsDown() const { return phase != TouchPhase::Ended && phase != TouchPhase::Cancelled; }
};

} // namespace orbrush
