/*
 * Turns the touches and the mouse of a step into pointer events. Step drops the fingers that are
 * gone, then each touch updates its Pointer: MoveTo finds what lies under it and sends enter and
 * exit, and the phase leads on to Press, Drag or Release. Press picks the listeners for click and
 * drag, and the later phases rely on that choice until the finger is lifted. The mouse takes part
 * as finger 0, for hovering and the wheel, as long as no touch has that number.
 */
#include "engine/ui/pointers.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/graphic.h"
#include "engine/draw/screen.h"
#include "engine/ui/selectable.h"
#include "engine/ui/touch_area.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

/// A finger trembles; only beyond this share of the picture's width it drags.
constexpr float DRAG_THRESHOLD = 14.0f / 720;

void Tell(const Ref<Object>& object, PointerEvent event, PointerData& pointer) {
    if (object)
        TellListeners(*object, event, pointer);
}

} // namespace

Pointers::Target Pointers::FindTarget(Vec2 pixels) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return {};
    const Vec2 world = camera->PixelsToWorld(pixels);
    // A graphic wins over a touch area wherever both lie. Without a main camera nothing can be
    // met.
    if (const DrawList::Item* item = App().screen->Visible().Hit(world))
        return {&item->graphic->GetObject(), true};
    if (Ref<TouchArea> area = TouchArea::At(world))
        return {&area->GetObject(), false};
    return {};
}

bool Pointers::IsOverUi(int finger) const {
    return std::any_of(pointers.begin(), pointers.end(),
                       [&](auto& pointer) { return pointer.data.finger == finger && pointer.isOverUi; });
}

bool Pointers::BeganOnControl(int finger) const {
    return std::any_of(pointers.begin(), pointers.end(), [&](auto& pointer) {
        return pointer.data.finger == finger && pointer.beganOnControl;
    });
}

Pointers::Pointer& Pointers::Find(int finger) {
    for (Pointer& pointer : pointers)
        if (pointer.data.finger == finger)
            return pointer;
    // Adding may move the whole vector, so a Pointer reference from before this call must not be
    // used after it.
    pointers.emplace_back().data.finger = finger;
    return pointers.back();
}

void Pointers::Step() {
    const Input& input = App().input;
    // An ended finger stays in the list until the next step, so IsOverUi and BeganOnControl still
    // answer for it during the step in which it was lifted.
    std::erase_if(pointers, [&](const Pointer& pointer) { // those that ended a step ago
        return !input.FindTouch(pointer.data.finger) && !(pointer.data.finger == 0 && input.Mouse());
    });
    for (const Touch& touch : input.Touches())
        Follow(touch);
    if (input.Mouse() && !input.FindTouch(0))
        FollowMouse();
}

void Pointers::Follow(const Touch& touch) {
    Pointer& pointer = Find(touch.finger);
    pointer.data.tapCount = touch.tapCount;
    // A resting finger is not looked up again: what slides beneath it gets no enter until the
    // finger moves.
    if (touch.phase != TouchPhase::Stationary)
        MoveTo(pointer, touch.position);
    pointer.data.delta = touch.delta;
    switch (touch.phase) {
    case TouchPhase::Began:
        Press(pointer);
        break;
    case TouchPhase::Moved:
        Drag(pointer);
        break;
    case TouchPhase::Stationary:
        break;
    case TouchPhase::Ended:
        Release(pointer, false);
        break;
    case TouchPhase::Cancelled:
        Release(pointer, true);
        break;
    }
}

void Pointers::FollowMouse() {
    const Input& input = App().input;
    Pointer& pointer = Find(0);
    const bool turned = input.Wheel() != Vec2();
    // A turned wheel looks again even when the mouse rests, as the content may have scrolled away
    // beneath it.
    if (pointer.data.position != *input.Mouse() || turned)
        MoveTo(pointer, *input.Mouse());
    if (!turned)
        return;
    pointer.data.scroll = input.Wheel();
    Tell(FindListener(pointer.data.over.Get(), PointerEvent::Scroll), PointerEvent::Scroll, pointer.data);
    // Cleared so that later events of this pointer don't carry an old turn.
    pointer.data.scroll = {};
}

void Pointers::MoveTo(Pointer& pointer, Vec2 position) {
    const Target target = FindTarget(position);
    pointer.data.position = position;
    if (const Ref<Camera> camera = Camera::Main())
        pointer.data.world = camera->PixelsToWorld(position);
    pointer.isOverUi = target.isUi;
    SetOver(pointer, target.object.Get());
}

void Pointers::SetOver(Pointer& pointer, Object* object) {
    // Null goes on even when nothing was under the finger, because the entered list may still hold
    // objects that need their exit.
    if (pointer.data.over == object && object)
        return;
    pointer.data.over = object;
    std::vector<Ref<Object>> now;
    for (Object* above = object; above; above = above->GetParent())
        now.push_back(above);
    // Exits come before enters, and what is in both lists hears nothing. From List/A to List/B, A
    // gets an exit and B an enter, while List stays entered.
    const std::vector<Ref<Object>> before = std::exchange(pointer.entered, now);
    for (const Ref<Object>& left : before)
        if (left && std::find(now.begin(), now.end(), left) == now.end())
            Tell(left, PointerEvent::Exit, pointer.data);
    for (const Ref<Object>& entered : now)
        if (std::find(before.begin(), before.end(), entered) == before.end())
            Tell(entered, PointerEvent::Enter, pointer.data);
}

void Pointers::Press(Pointer& pointer) {
    PointerData& data = pointer.data;
    Object* over = data.over.Get();
    data.pressPosition = data.position;
    data.isDragging = false;
    data.dragged = nullptr;

    const Ref<Selectable> control = over ? over->GetAbove<Selectable>() : nullptr;
    // A press beside every control clears the selection.
    selected = control ? &control->GetObject() : nullptr;
    pointer.beganOnControl = bool(control);

    pointer.clickListener = FindListener(over, PointerEvent::Click);
    pointer.dragListener = FindListener(over, PointerEvent::Drag);
    data.pressed = FindListener(over, PointerEvent::Down);
    Tell(data.pressed, PointerEvent::Down, data);
    // Without a listener for down, the one for click counts as pressed. If that object also takes
    // the drag, pressed equals dragged in Drag and the click survives.
    if (!data.pressed)
        data.pressed = pointer.clickListener;
    Tell(pointer.dragListener, PointerEvent::PotentialDrag, data);
}

void Pointers::Drag(Pointer& pointer) {
    PointerData& data = pointer.data;
    if (!pointer.dragListener)
        return;
    if (!data.isDragging) {
        const Vec2 way = data.position - data.pressPosition;
        // On a picture 1080 pixels wide the threshold is 21 pixels.
        if (way.Length() < DRAG_THRESHOLD * App().ScreenSize().x)
            return;
        data.isDragging = true;
        data.dragged = pointer.dragListener;
        // The up is sent now and pressed is cleared, so Release doesn't send it twice. Without a
        // click listener, lifting the finger can't click either.
        if (data.pressed != data.dragged) { // what was pressed is not meant, but the list around it
            Tell(data.pressed, PointerEvent::Up, data);
            data.pressed = nullptr;
            pointer.clickListener = nullptr;
        }
        const Vec2 delta = std::exchange(data.delta, way); // the whole way tells the direction better
        Tell(data.dragged, PointerEvent::BeginDrag, data);
        data.delta = delta;
    }
    Tell(data.dragged, PointerEvent::Drag, data);
}

void Pointers::Release(Pointer& pointer, bool cancelled) {
    PointerData& data = pointer.data;
    Tell(data.pressed, PointerEvent::Up, data);
    if (!cancelled) {
        Object* over = data.over.Get();
        // The listener is searched anew from what lies under the finger now. Sliding from a
        // button's label to its edge still clicks, as both lead up to the same button. A click
        // rules out a drop.
        if (pointer.clickListener && pointer.clickListener == FindListener(over, PointerEvent::Click))
            Tell(pointer.clickListener, PointerEvent::Click, data);
        else if (data.isDragging)
            Tell(FindListener(over, PointerEvent::Drop), PointerEvent::Drop, data);
    }
    // Comes after the drop, with dragged still set, so the receiver of a drop can see what was let
    // go. A cancelled touch gets its up and end of drag too, but no click or drop.
    if (data.isDragging)
        Tell(data.dragged, PointerEvent::EndDrag, data);
    data.isDragging = false;
    data.pressed = data.dragged = nullptr;
    const bool wasOverUi = pointer.isOverUi; // others may still ask in this step
    SetOver(pointer, nullptr);
    pointer.isOverUi = wasOverUi;
}

} // namespace orbrush
