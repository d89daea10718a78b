#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// The fingers on the screen, 0 for the first one. Places are in pixels from the lower left. A finger counts
/// in the step in which it leaves, too; of one that isn't there all is zero and false.
class ZibTouchInput {
public:
    static bool IsTouch();
    static Vec2 GetTouchPosition(int index);
    static Vec2 GetTouchDelta(int index);
    static bool IsTouchStart(int index);
    static bool IsTouchMoved(int index);
    static bool IsTouchEnded(int index); // a cancelled one is not

    /// Whether a finger is away from where the first one began, as ZibTouchInputDevice recorded it.
    static bool IsTouchVerticallyMoved(int index);
    static bool IsTouchHorizontallyMoved(int index);
};

/// Records where the first finger went down. Must stand in every scene that asks whether one has moved from
/// there.
class ZibTouchInputDevice : public ZibSingleton<ZibTouchInputDevice> {
public:
    /// Where the first finger began; the lower left corner when the scene has no recorder.
    static Vec3 GetTouchStartPosition();
    void Initialize() { touchStartPosition = {}; }

    void OnStep() override;

private:
    Vec3 touchStartPosition;
};

} // namespace orbrush
