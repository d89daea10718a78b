#pragma once

#include "engine/base/vector.h"
#include "engine/object/ref.h"
#include "engine/reflect/type.h"

#include <vector>

/// What a finger does on what can be seen. A component that wants to know derives from the interfaces below:
///
///     class Card : public Component, public IBeginDrag, public IDrag { ... };
///
/// What the finger meets is the topmost graphic that takes touches. It, or else the nearest object above it
/// with a listener for that event, is told; enter and exit go to all of them.
namespace orbrush {

class Members;
class Object;

/// Places are in pixels of the game's picture, from its lower left corner.
struct PointerData {
    int finger = 0;
    Vec2 position, delta, pressPosition;
    Vec2 world; // the place in the world of the main camera
    int tapCount = 1;
    Vec2 scroll; // of the mouse wheel
    bool isDragging = false;

    Ref<Object> over;    // what lies under the finger now
    Ref<Object> pressed; // what answered when it went down
    Ref<Object> dragged; // what follows it

    static void Describe(Members&) {}
};

enum class PointerEvent {
    Enter,
    Exit,
    Down,
    Up,
    Click,
    PotentialDrag,
    BeginDrag,
    Drag,
    EndDrag,
    Drop,
    Scroll
};

struct IPointerEnter {
    virtual void OnPointerEnter(PointerData& pointer) = 0;
};
struct IPointerExit {
    virtual void OnPointerExit(PointerData& pointer) = 0;
};
struct IPointerDown {
    virtual void OnPointerDown(PointerData& pointer) = 0;
};
/// Always follows a down, wherever the finger left the screen, and comes before the click.
struct IPointerUp {
    virtual void OnPointerUp(PointerData& pointer) = 0;
};
/// The finger went down and left on one thing.
struct IPointerClick {
    virtual void OnPointerClick(PointerData& pointer) = 0;
};
/// The finger went down on what could be dragged.
struct IPotentialDrag {
    virtual void OnPotentialDrag(PointerData& pointer) = 0;
};
/// The finger has moved far enough to mean a drag.
struct IBeginDrag {
    virtual void OnBeginDrag(PointerData& pointer) = 0;
};
struct IDrag {
    virtual void OnDrag(PointerData& pointer) = 0;
};
struct IEndDrag {
    virtual void OnEndDrag(PointerData& pointer) = 0;
};
/// Told to what lies under the finger that lets something go.
struct IDrop {
    virtual void OnDrop(PointerData& pointer) = 0;
};
struct IScroll {
    virtual void OnScroll(PointerData& pointer) = 0;
};

/// The nearest object, from this one upwards, that listens to the event; null when none does.
Object* FindListener(Object* object, PointerEvent event);
/// Tells the listeners on this very object.
void TellListeners(Object& object, PointerEvent event, PointerData& pointer);

} // namespace orbrush
