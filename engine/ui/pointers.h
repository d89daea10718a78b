#pragma once

#include "engine/object/ref.h"
#include "engine/ui/pointer_events.h"

#include <vector>

namespace orbrush {

class TouchArea;
struct Touch;

/// Follows each finger over what can be seen, and tells the components that it meets.
class Pointers {
public:
    /// Before the objects' own steps, which then find everything told.
    void Step();

    /// Whether a finger is on a canvas' graphic that takes touches: then the world below is not meant.
    bool IsOverUi(int finger = 0) const;
    /// Whether a finger went down on a control: it belongs to that until it is lifted, wherever it slides.
    bool BeganOnControl(int finger) const;

    /// The control that was pressed last, which keys and letters go to; a press beside it ends that.
    Ref<Object> Selected() const { return selected; }
    void Select(Object* object) { selected = object; }

    /// What a touch at this place would meet: a canvas' graphic, or else an area of the world.
    struct Target {
        Ref<Object> object;
        bool isUi = false;
    };
    static Target FindTarget(Vec2 pixels);

private:
    friend class TouchArea;
    struct Pointer {
        PointerData data;
        std::vector<Ref<Object>> entered; // innermost first
        Ref<Object> clickListener;        // when it went down
        Ref<Object> dragListener;
        bool isOverUi = false;
        bool beganOnControl = false;
    };

    Pointer& Find(int finger);
    void Follow(const Touch& touch);
    void MoveTo(Pointer& pointer, Vec2 position);
    void SetOver(Pointer& pointer, Object* object);
    void Press(Pointer& pointer);
    void Drag(Pointer& pointer);
    void Release(Pointer& pointer, bool cancelled);
    void FollowMouse();

    std::vector<Pointer> pointers;
    std::vector<Ref<TouchArea>> areas;
    Ref<Object> selected;
};

} // namespace orbrush
