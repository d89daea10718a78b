/*
 * Turns the finger's place along a track into a value within limits, and shows that value through
 * the anchors of knob and fill. Touches go through SetValue(), which fires `valueChanged` only on
 * a real change; SetValueSilently() stores and shows without the event.
 */
#include "engine/ui/slider.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cmath>

namespace orbrush {

static const ComponentName<Slider> SLIDER("Slider");

void Slider::Describe(Members& members) {
    Selectable::Describe(members);
    ORBRUSH_MEMBERS(members, Slider, value, minimum, maximum, wholeNumbers, vertical, knob, fill,
                    valueChanged);
    members.Operation("SetValue", &Slider::SetValue);
}

float Slider::Value() const {
    const float whole = wholeNumbers ? std::round(value) : value;
    // Limits come after rounding, so they win: with whole numbers and a maximum of 2.5, 2.6 rounds
    // to 3 and ends as 2.5. An empty or reversed range gives the minimum.
    return minimum < maximum ? Clamp(whole, minimum, maximum) : minimum;
}

void Slider::SetValueSilently(float newValue) {
    value = newValue;
    // Reads the raw value back through Value(), so that the stored one is rounded and within the
    // limits.
    value = Value();
    ShowValue();
}

void Slider::SetValue(float newValue) {
    const float before = Value();
    SetValueSilently(newValue);
    if (value != before)
        valueChanged(value);
}

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void Slider::ShowValue() {
    // From 10 to 30, a value of 15 gives 0.25. Equal limits would divide by zero.
    const float part = maximum > minimum ? (Value() - minimum) / (maximum - minimum) : 0;
    if (knob && knob->HasRect()) {
        RectLayout layout = knob->GetLayout();
        (vertical ? layout.anchorMin.y : layout.anchorMin.x) = part;
        (vertical ? layout.anchorMax.y : layout.anchorMax.x) = part;
        (vertical ? layout.position.y : layout.position.x) = 0;
        knob->SetLayout(layout);
    }
    if (fill && fill->HasRect()) {
        RectLayout layout = fill->GetLayout();
        (vertical ? layout.anchorMax.y : layout.anchorMax.x) = part;
        fill->SetLayout(layout);
    }
}

void Slider::OnPointerDown(PointerData& pointer) {
    Selectable::OnPointerDown(pointer);
    FollowFinger(pointer);
}

void Slider::OnDrag(PointerData& pointer) {
    FollowFinger(pointer);
}

void Slider::FollowFinger(const PointerData& pointer) {
    if (!IsInteractable())
        return;
    // Measures in the knob's parent, the same rectangle its anchors refer to, so the knob lands
    // under the finger.
    const Object& track = knob && knob->GetParent() ? *knob->GetParent() : GetObject();
    const Rect room = track.LocalRect();
    const Vec2 at = track.ToLocal(pointer.world);
    const float length = vertical ? room.height : room.width;
    if (length > 0)
        SetValue(Lerp(minimum, maximum, Clamp((vertical ? at.y - room.y : at.x - room.x) / length, 0, 1)));
}

} // namespace orbrush
