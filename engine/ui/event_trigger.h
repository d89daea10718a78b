#pragma once

#include "engine/object/component.h"
#include "engine/object/event.h"
#include "engine/ui/pointer_events.h"

#include <array>

namespace orbrush {

/// Lets a template, or code beside it, answer touches without a class of its own:
/// `<EventTrigger down="Hint.SetActive(true)" up="Hint.SetActive(false)"/>`. What is not bound here goes on
/// to the objects above.
class EventTrigger final : public Component {
public:
    using TouchEvent = Event<PointerData&>;
    TouchEvent enter, exit, down, up, click, potentialDrag, beginDrag, drag, endDrag, drop, scroll;

    TouchEvent& On(PointerEvent event);
    bool IsBound(PointerEvent event);
    static void Describe(Members& members);
};

} // namespace orbrush
