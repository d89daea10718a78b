/*
 * Answers questions about single fingers from the touches that the input holds at the moment. Each
 * lookup goes through Find(), which gives null for an index without a touch. The two tests for a
 * way moved also need ZibTouchInputDevice, which stores in its step where touch 0 began.
 */
#include "game/ui/touch/touch_input.h"

namespace orbrush {
namespace {

const ComponentName<ZibTouchInputDevice> TOUCH_INPUT_DEVICE("ZibTouchInputDevice");

constexpr float MOVED = 0.1f; // pixels

const Touch* Find(int index) {
    const std::vector<Touch>& touches = App().input.Touches();
    // The test for a negative index must come before the cast, which would turn -1 into a huge
    // number.
    return index >= 0 && index < int(touches.size()) ? &touches[size_t(index)] : nullptr;
}

bool IsInPhase(int index, TouchPhase phase) {
    const Touch* touch = Find(index);
    return touch && touch->phase == phase;
}

Vec2 WayFromStart(int index) {
    const Touch* touch = Find(index);
    // Other fingers are measured from the start of finger 0 as well. Without a recorder the start
    // is zero, so the way is the finger's whole position.
    return touch ? touch->position - ZibTouchInputDevice::GetTouchStartPosition().XY() : Vec2();
}

} // namespace

bool ZibTouchInput::IsTouch() {
    return !App().input.Touches().empty();
}

Vec2 ZibTouchInput::GetTouchPosition(int index) {
    const Touch* touch = Find(index);
    return touch ? touch->position : Vec2();
}

Vec2 ZibTouchInput::GetTouchDelta(int index) {
    const Touch* touch = Find(index);
    return touch ? touch->delta : Vec2();
}

bool ZibTouchInput::IsTouchStart(int index) {
    return IsInPhase(index, TouchPhase::Began);
}
bool ZibTouchInput::IsTouchMoved(int index) {
    return IsInPhase(index, TouchPhase::Moved);
}
bool ZibTouchInput::IsTouchEnded(int index) {
    return IsInPhase(index, TouchPhase::Ended);
}
bool ZibTouchInput::IsTouchVerticallyMoved(int index) {
    // Measured from the start, not from the last step: a finger that went up and came back to the
    // same height has not moved.
    return std::abs(WayFromStart(index).y) > MOVED;
}
bool ZibTouchInput::IsTouchHorizontallyMoved(int index) {
    return std::abs(WayFromStart(index).x) > MOVED;
}

void ZibTouchInputDevice::OnStep() {
    // Written only in the step in which the finger begins, so the place holds for the whole drag.
    if (ZibTouchInput::IsTouchStart(0))
        touchStartPosition = ZibTouchInput::GetTouchPosition(0);
}

Vec3 ZibTouchInputDevice::GetTouchStartPosition() {
    return HasInstance() ? Instance()->touchStartPosition : Vec3();
}

} // namespace orbrush
