#pragma once

#include "engine/object/event.h"
#include "engine/ui/selectable.h"

namespace orbrush {

/// A value that is set by a knob on a track. The knob moves within its parent, the fill grows within its own.
class Slider final : public Selectable, public IPotentialDrag, public IBeginDrag, public IDrag {
public:
    float minimum = 0, maximum = 1;
    bool wholeNumbers = false;
    bool vertical = false;
    Ref<Object> knob, fill;
    Event<float> valueChanged;

    float Value() const;
    void SetValue(float newValue);
    void SetValueSilently(float newValue);

    void OnEnabled() override;
    void OnMembersChanged() override { ShowValue(); }
    void OnPointerDown(PointerData& pointer) override;
    void OnPotentialDrag(PointerData&) override {}
    void OnBeginDrag(PointerData&) override {}
    void OnDrag(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    void FollowFinger(const PointerData& pointer);
    void ShowValue();
    float value = 0;
};

} // namespace orbrush
