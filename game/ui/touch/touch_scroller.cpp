/*
 * Turns finger drags and wheel turns into scrollPosition, and lets it glide on after a flick. Each
 * step takes one path at most: a touch goes before what is left of the wheel's way, and that
 * before a glide. The owner may correct scrollPosition between steps; FlipSpeed() notices this by
 * comparing it with two earlier places, and the speed is then turned round. The switch, the count
 * of disablers and the flags in Shared are common to all scrollers.
 */
#include "game/ui/touch/touch_scroller.h"

#include "engine/ui/pointers.h"
#include "game/core/log.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/touch/touch_input.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<TouchScroller> TOUCH_SCROLLER("TouchScroller");
const ComponentName<DisableTouchScroller> DISABLE_TOUCH_SCROLLER("DisableTouchScroller");

constexpr float WHEEL_STEP = 0.12f; // of the screen's height, for a notch
constexpr float WHEEL_PART = 0.2f;  // of what is left to go in each step

struct Shared {
    bool enabled = false, enableFlip = true, isMoving = false;
    // A count, not a flag: when one of two active disablers ends, the other still blocks.
    int disablers = 0;
};

bool IsSame(Vec2 a, Vec2 b) {
    // Compares squares, so that places less than 0.00001 apart are the same.
    const Vec2 way = a - b;
    return way.x * way.x + way.y * way.y < 1e-10f;
}

} // namespace

void TouchScroller::Enable(bool on) {
    App().Service<Shared>().enabled = on;
}
bool TouchScroller::Enabled() {
    const Shared& shared = App().Service<Shared>();
    return shared.enabled && shared.disablers == 0 && !FrostOverlay::HasPopUp();
}
bool& TouchScroller::EnableFlip() {
    return App().Service<Shared>().enableFlip;
}
bool& TouchScroller::IsMoving() {
    return App().Service<Shared>().isMoving;
}
void DisableTouchScroller::OnEnabled() {
    ++App().Service<Shared>().disablers;
}
void DisableTouchScroller::OnDisabled() {
    --App().Service<Shared>().disablers;
}

void TouchScroller::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TouchScroller, pivot, width, height, inertiaDuration, scrollSpeedFactor,
                    flipSpeedRatio, minDeltaTime, maxFlipVelocity, prevEnabled);
}

bool TouchScroller::IsTouchInsideList(Vec2 touchPos) const {
    const Vec2 screen{App().ScreenSize().x, App().ScreenSize().y};
    // Touches are measured from the lower left but pivot from the upper left. On a screen 1000
    // high a touch at y 900 is 100 from the top, which is outside if pivot.y is 0.2.
    const float left = pivot.x * screen.x, top = pivot.y * screen.y, fromTop = screen.y - touchPos.y;
    return fromTop >= top && touchPos.x >= left && touchPos.x < left + width * screen.x &&
           fromTop < top + height * screen.y;
}

bool TouchScroller::FlipSpeed() const {
    // Say a move went from 100 to 110 and the step ended there. If the owner puts the place back
    // to 100, it equals the place before the move but not the step's end, so this is true. At rest
    // all three are the same and it is false.
    return EnableFlip() && IsSame(scrollPosition, preScrollPosition) &&
           !IsSame(preScrollPosition, preFrameScrollPosition);
}

void TouchScroller::ClampFlipScrollSpeed() {
    scrollVelocity = {Clamp(scrollVelocity.x, -maxFlipVelocity, maxFlipVelocity),
                      Clamp(scrollVelocity.y, -maxFlipVelocity, maxFlipVelocity)};
}

void TouchScroller::Stop() {
    moved = false;
    scrollVelocity = {};
    wheelLeft = 0;
}

void TouchScroller::MoveOrigin(Vec2 by) {
    // All three are shifted together, since FlipSpeed() and LetGo() work from the differences
    // between them.
    for (Vec2* place : {&scrollPosition, &preScrollPosition, &preFrameScrollPosition})
        *place += by;
}

void TouchScroller::OnStep() {
    // While switched off, the speed and the rest of the wheel's way are kept. The time of a glide
    // runs on, though, as it is taken from the clock.
    if (!Enabled()) {
        if (prevEnabled) {
            ZibLog::Info(" Touch Scroller activated : False");
            prevEnabled = false;
        }
        return;
    }
    // Turns add up while earlier ones are still being followed: a wheel value of 1 at a height of
    // 1000 adds 120 when unitsPerPixel is 1.
    if (IsWheelMeant())
        wheelLeft += App().input.Wheel().y * WHEEL_STEP * float(App().options.height) * unitsPerPixel;
    if (ZibTouchInput::IsTouch())
        FollowFinger();
    else if (wheelLeft != 0)
        FollowWheel();
    else if (moved && !IsSame(scrollVelocity, {}))
        Glide();
    // Must come after the move, so that in the next step any difference from it is the owner's
    // doing.
    preFrameScrollPosition = scrollPosition;
}

void TouchScroller::FollowFinger() {
    scrollVelocity = {};
    wheelLeft = 0;
    // A finger that moves outside the area ends in the last branch too, so lifting it there gives
    // no flick.
    if (ZibTouchInput::IsTouchMoved(0) && IsTouchInsideList(ZibTouchInput::GetTouchPosition(0)))
        Drag();
    else if (ZibTouchInput::IsTouchEnded(0) && moved)
        LetGo();
    else
        moved = false; // a finger that rests before it leaves gives no flick
}

/// A list under the mouse keeps it to itself.
bool TouchScroller::IsWheelMeant() const {
    const std::optional<Vec2>& mouse = App().input.Mouse();
    if (App().input.Wheel().y == 0 || !mouse || !IsTouchInsideList(*mouse))
        return false;
    return !FindListener(Pointers::FindTarget(*mouse).object.Get(), PointerEvent::Scroll);
}

void TouchScroller::FollowWheel() {
    moved = false;
    scrollVelocity = {};
    // A rest of 120 gives steps of 24, then 19.2, and so on. Once less than a pixel's worth is
    // left it goes in one step; otherwise wheelLeft would creep towards 0 for a long time.
    const float way = std::abs(wheelLeft) < unitsPerPixel ? wheelLeft : wheelLeft * WHEEL_PART;
    wheelLeft -= way;
    preScrollPosition = scrollPosition;
    scrollPosition.y += way;
    onMove(scrollPosition.y);
}

void TouchScroller::Drag() {
    moved = true;
    // LetGo() takes the speed of the flick from this place and from prevTime, so both are renewed
    // with each move.
    preScrollPosition = scrollPosition;
    scrollPosition -= ZibTouchInput::GetTouchDelta(0) * unitsPerPixel;
    prevTime = App().clock.realTime;
    onMove(scrollPosition.y);
    if (ZibTouchInput::IsTouchVerticallyMoved(0))
        IsMoving() = true;
}

void TouchScroller::LetGo() {
    const float frame = App().clock.RealStep();
    timeTouchPhaseEnded = App().clock.realTime;
    // The owner has put the place back, so the speed points the way it was pushed. From 110 back
    // to 100 in a frame of 0.02 seconds gives -10 * 0.4 / 0.02 = -200 with the default factors,
    // which is then clamped to maxFlipVelocity.
    if (FlipSpeed()) {
        ZibLog::Dbg("Flipping X while ending: " + std::to_string(frame));
        scrollVelocity = (scrollPosition - preFrameScrollPosition) *
                         (scrollSpeedFactor * flipSpeedRatio / std::max(minDeltaTime, frame));
        ClampFlipScrollSpeed();
    } else {
        // The last move divided by the time since it: 10 units and 0.02 seconds give 500. The
        // lower limit keeps a time of zero from dividing.
        const float seconds = float(App().clock.realTime - prevTime);
        scrollVelocity =
            (scrollPosition - preScrollPosition) * (scrollSpeedFactor / std::max(minDeltaTime, seconds));
    }
}

void TouchScroller::Glide() {
    const float part = float(App().clock.realTime - timeTouchPhaseEnded) / inertiaDuration;
    // Applied to the speed that is already reduced, so it falls faster than in a straight line: at
    // a part of 0.1 each step takes off a tenth of what is left.
    scrollVelocity = scrollVelocity * (1 - Clamp(part, 0, 1));
    // A bounce: with the default ratio 100 becomes -40, before the clamp.
    if (FlipSpeed()) {
        scrollVelocity = scrollVelocity * -flipSpeedRatio;
        ClampFlipScrollSpeed();
    }
    // Taken before the move, so that the next step can tell whether the owner has put the place
    // back. A glide does not call onMove.
    preScrollPosition = scrollPosition;
    scrollPosition += scrollVelocity * App().clock.RealStep();
    if (part >= 1) {
        moved = false;
        scrollVelocity = {};
    }
}

} // namespace orbrush
