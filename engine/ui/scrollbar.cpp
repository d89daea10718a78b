/*
 * Sizes and places a thumb in its parent to show which part is seen, and turns a finger on it back
 * into a position from 0 to 1. A drag only reports through `moved`; the thumb itself goes on when
 * Show() is called. OnPointerDown() has to come first, as it sets the grip that OnDrag()
 * subtracts.
 */
#include "engine/ui/scrollbar.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<Scrollbar> SCROLLBAR("Scrollbar");

void Scrollbar::Describe(Members& members) {
    Selectable::Describe(members);
    ORBRUSH_MEMBERS(members, Scrollbar, thumb, vertical, smallestThumb, moved);
}

void Scrollbar::Show(float newPosition, float newSize) {
    position = Clamp(newPosition, 0, 1);
    size = Clamp(newSize, 0, 1);
    if (!thumb || !thumb->HasRect() || !thumb->GetParent())
        return;
    const float room = Along(thumb->GetParent()->LocalRect().Size());
    // A track of 400 and a size of 0.05 give 20, raised to a smallestThumb of 48; position 0.5
    // then starts the thumb at 176. A track shorter than smallestThumb is filled completely.
    const float length = std::min(room, std::max(smallestThumb, room * size));
    RectLayout layout = thumb->GetLayout();
    (vertical ? layout.anchorMin.y : layout.anchorMin.x) = 0;
    (vertical ? layout.anchorMax.y : layout.anchorMax.x) = 0;
    (vertical ? layout.pivot.y : layout.pivot.x) = 0;
    (vertical ? layout.position.y : layout.position.x) = position * (room - length);
    (vertical ? layout.sizeDelta.y : layout.sizeDelta.x) = length;
    thumb->SetLayout(layout);
}

void Scrollbar::OnPointerDown(PointerData& pointer) {
    Selectable::OnPointerDown(pointer);
    if (!thumb)
        return;
    const Rect area = thumb->LocalRect();
    const Vec2 at = thumb->ToLocal(pointer.world);
    grip = Along(at - area.Min());
    const float length = Along(area.Size());
    if (grip >= 0 && grip <= length)
        return;
    grip = length / 2; // beside the thumb: it jumps under the finger
    OnDrag(pointer);
}

void Scrollbar::OnDrag(PointerData& pointer) {
    if (!thumb || !thumb->GetParent() || !IsInteractable())
        return;
    const Object& track = *thumb->GetParent();
    const float room = Along(track.LocalRect().Size()) - Along(thumb->LocalRect().Size());
    // With no room left the thumb cannot move, and the division would be by zero.
    if (room > 0)
        moved(Clamp((Along(track.ToLocal(pointer.world) - track.LocalRect().Min()) - grip) / room, 0, 1));
}

} // namespace orbrush
