#pragma once

#include "engine/object/event.h"
#include "engine/ui/selectable.h"

namespace orbrush {

/// Shows which part of a list is seen, and lets one drag it. Its scroll view tells it what to show.
class Scrollbar final : public Selectable, public IBeginDrag, public IDrag {
public:
    Ref<Object> thumb; // moves within its parent
    bool vertical = true;
    float smallestThumb = 48;
    Event<float> moved; // by a finger: 0 is the left or lower end, 1 the other

    /// `size` is the visible part of all, from 0 to 1.
    void Show(float newPosition, float newSize);

    void OnPointerDown(PointerData& pointer) override;
    void OnBeginDrag(PointerData&) override {}
    void OnDrag(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    float Along(Vec2 vector) const { return vertical ? vector.y : vector.x; }
    float position = 0, size = 1;
    float grip = 0; // where on the thumb the finger is, from its lower end
};

} // namespace orbrush
