#include "game/events/dice_roll/dice_roll_pan_zoom_camera.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<DiceRollPanZoomCamera> CAMERA("DiceRollPanZoomCamera");
constexpr float PINCH = 1.6f;  // of the scale, for fingers that part by the screen's whole width
constexpr float NOTCH = 0.08f; // of the mouse wheel
} // namespace

void DiceRollPanZoomCamera::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DiceRollPanZoomCamera, board, inFront);
    m.Add("share", &DiceRollPanZoomCamera::share);
}

void DiceRollPanZoomCamera::OnEnabled() {
    App().input.SetMultiTouch(true); // the rest of the game wants one finger
}

void DiceRollPanZoomCamera::OnDisabled() {
    App().input.SetMultiTouch(false);
}

float DiceRollPanZoomCamera::Scale() const {
    return board->LocalScale().x;
}

float DiceRollPanZoomCamera::Held(float x) const {
    const float reach =
        std::max(0.0f, (board->LocalRect().width * Scale() - GetObject().LocalRect().width) / 2);
    return std::clamp(x, -reach, reach);
}

void DiceRollPanZoomCamera::MoveTo(float x) {
    board->SetAnchoredPosition({Held(x), board->AnchoredPosition().y});
}

void DiceRollPanZoomCamera::SetCameraToPawn(Vec2 place, float seconds) {
    slide.Cancel();
    const float x = board->AnchoredPosition().x, scale = Scale();
    slide = Tween(this)
                .Value(0.0f, 1.0f, seconds,
                       [this, place, x, scale](float part) {
                           board->SetLocalScale(Lerp(scale, zoomOutMax, part));
                           MoveTo(Lerp(x, -place.x, part));
                       })
                .SetEase(Ease::OutQuad);
}

void DiceRollPanZoomCamera::Zoom(float increment) {
    board->SetLocalScale(std::clamp(Scale() + increment, zoomOutMin, zoomOutMax));
    MoveTo(board->AnchoredPosition().x);
}

/// The window may have grown meanwhile.
void DiceRollPanZoomCamera::OnLateStep() {
    MoveTo(board->AnchoredPosition().x);
    inFront->SetAnchoredPosition({share * board->AnchoredPosition().x, inFront->AnchoredPosition().y});
    inFront->SetLocalScale(Scale());
}

float DiceRollPanZoomCamera::FingerX(const PointerData& pointer) const {
    return GetObject().ToLocal(pointer.world).x;
}

void DiceRollPanZoomCamera::Grab(const PointerData& pointer) {
    grabbed = FingerX(pointer) - board->AnchoredPosition().x;
}

void DiceRollPanZoomCamera::OnBeginDrag(PointerData& pointer) {
    if (canMoveCamera)
        slide.Cancel();
    Grab(pointer);
}

/// Whatever else moves the board, the finger that is left holds it where it is then.
void DiceRollPanZoomCamera::OnDrag(PointerData& pointer) {
    const std::vector<Touch>& touches = App().input.Touches();
    if (canMoveCamera && touches.size() == 1 && grabbed)
        return MoveTo(FingerX(pointer) - *grabbed);
    grabbed.reset();
    if (canMoveCamera && touches.size() == 2)
        Pinch(pointer, touches[touches[0].finger == pointer.finger]);
    else if (canMoveCamera)
        Grab(pointer);
}

void DiceRollPanZoomCamera::Pinch(const PointerData& pointer, const Touch& other) {
    const Vec2 now = pointer.position - other.position, before = now - pointer.delta;
    Zoom(PINCH * (now.Length() - before.Length()) / App().ScreenSize().x);
}

void DiceRollPanZoomCamera::OnScroll(PointerData& pointer) {
    if (canMoveCamera)
        Zoom(NOTCH * pointer.scroll.y);
}

} // namespace orbrush
