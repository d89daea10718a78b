#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"
#include "engine/object/notice.h"

namespace orbrush {

/// Turns drags of the first finger, and turns of the mouse wheel, into a place that its owner follows, the
/// map for one: it goes on after a flick, and bounces where the owner puts it back. The owner keeps it within
/// bounds, after this component's step.
///
/// All of them share one switch, which is off until a screen turns it on: `TouchScroller::Enable(true);`
class TouchScroller final : public Component {
public:
    Vec2 scrollPosition; // pixels of finger travel; a finger that goes up lowers y

    // The part of the screen in which it listens, as shares of it, from the upper left.
    Vec2 pivot;
    float width = 1, height = 1;

    float inertiaDuration = 5; // seconds until a flick has died down
    float scrollSpeedFactor = 1;
    float unitsPerPixel = 1;     // of the place, for owners whose picture has another scale than the screen
    float flipSpeedRatio = 0.4f; // of the speed that is left after a bounce
    float minDeltaTime = 0.00001f;
    float maxFlipVelocity = 1;
    bool prevEnabled = false; // logs once that it is switched off

    static void Enable(bool on);
    static bool Enabled();     // and no pop-up is open, nor anything else that keeps touches to itself
    static bool& EnableFlip(); // on at the start
    static bool& IsMoving();   // once a finger has dragged up or down; never cleared
    static constexpr Notice<float> onMove; // the new y

    bool IsTouchInsideList(Vec2 touchPos) const;
    /// Whether the owner has put the place back since the last move.
    bool FlipSpeed() const;
    void ClampFlipScrollSpeed();
    void Stop(); // a flick that is under way
    /// Shifts the place for an owner that counts from elsewhere from now on: a flick under way goes on.
    void MoveOrigin(Vec2 by);

    void OnStep() override;
    static void Describe(Members& members);

private:
    void FollowFinger();
    void Drag();
    void LetGo();
    void Glide();
    bool IsWheelMeant() const;
    void FollowWheel();

    Vec2 scrollVelocity;         // pixels a second
    Vec2 preScrollPosition;      // before the last move
    Vec2 preFrameScrollPosition; // at the end of the last step
    float wheelLeft = 0;         // of the way, still to go
    double timeTouchPhaseEnded = 0, prevTime = 0;
    bool moved = false; // dragged or gliding
};

/// While it is active, nothing scrolls by touch. Afterwards all is as it was meant to be.
class DisableTouchScroller final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace orbrush
