/*
 * Holds one event for each kind of touch and finds it by its PointerEvent, so that a caller can
 * ask whether it is bound or call it.
 */
#include "engine/ui/event_trigger.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<EventTrigger> EVENT_TRIGGER("EventTrigger");

void EventTrigger::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, EventTrigger, enter, exit, down, up, click, potentialDrag, beginDrag, drag,
                    endDrag, drop, scroll);
}

EventTrigger::TouchEvent& EventTrigger::On(PointerEvent event) {
    // The enumerator's number is the index, so this table must follow the order of PointerEvent
    // and have an entry for each of its values.
    static constexpr TouchEvent EventTrigger::*EVENTS[] = {
        &EventTrigger::enter,   &EventTrigger::exit,          &EventTrigger::down,      &EventTrigger::up,
        &EventTrigger::click,   &EventTrigger::potentialDrag, &EventTrigger::beginDrag, &EventTrigger::drag,
        &EventTrigger::endDrag, &EventTrigger::drop,          &EventTrigger::scroll};
    return this->*EVENTS[size_t(event)];
}

bool EventTrigger::IsBound(PointerEvent event) {
    const TouchEvent& bound = On(event);
    return !bound.calls.empty() || !bound.IsEmpty();
}

} // namespace orbrush
