#pragma once

#include "engine/object/event.h"
#include "engine/ui/selectable.h"

namespace orbrush {

class Button final : public Selectable, public IPointerClick {
public:
    Event<> click;

    /// As if it had been pressed, whatever its state.
    void Click() { click(); }

    void OnPointerClick(PointerData& pointer) override;
    static void Describe(Members& members);
};

} // namespace orbrush
