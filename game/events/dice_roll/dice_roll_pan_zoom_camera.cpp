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
    m.Add("board", &DiceRollPanZoomCamera::board).Required();
    m.Add("inFront", &DiceRollPanZoomCamera::inFront).Required();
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

void DiceRollPanZoomCamera::OnStep() {
    const std::vector<Touch>& touches = App().input.Touches();
    if (!canMoveCamera || touches.size() != 2 || !touches[0].IsDown() || !touches[1].IsDown())
        return;
    const Vec2 now = touches[0].position - touches[1].position,
               before = now - touches[0].delta + touches[1].delta;
    Zoom(PINCH * (now.Length() - before.Length()) / App().ScreenSize().x);
}

void DiceRollPanZoomCamera::OnLateStep() {
    inFront->SetAnchoredPosition({share * board->AnchoredPosition().x, inFront->AnchoredPosition().y});
    inFront->SetLocalScale(Scale());
}

float DiceRollPanZoomCamera::FingerX(const PointerData& pointer) const {
    return GetObject().ToLocal(pointer.world).x;
}

void DiceRollPanZoomCamera::OnBeginDrag(PointerData& pointer) {
    if (canMoveCamera)
        slide.Cancel();
    grabbed = FingerX(pointer) - board->AnchoredPosition().x;
}

void DiceRollPanZoomCamera::OnDrag(PointerData& pointer) {
    if (canMoveCamera && App().input.Touches().size() < 2)
        MoveTo(FingerX(pointer) - grabbed);
}

void DiceRollPanZoomCamera::OnScroll(PointerData& pointer) {
    if (canMoveCamera)
        Zoom(NOTCH * pointer.scroll.y);
}

} // namespace orbrush
