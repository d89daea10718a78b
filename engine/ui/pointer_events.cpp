/*
 * Carries one pointer event to the components of an object. FindListener climbs from an object to
 * the nearest one with a listener, and TellListeners then delivers the event on exactly that
 * object without climbing. Both go through the same Tell, called with or without pointer data, so
 * the question and the delivery can't disagree about who listens.
 */
#include "engine/ui/pointer_events.h"

#include "engine/object/component.h"
#include "engine/object/guard.h"
#include "engine/object/object.h"
#include "engine/ui/event_trigger.h"

namespace orbrush {
namespace {

/// Without pointer data it only asks whether the component listens.
template <class Listener>
bool Tell(Component& component, void (Listener::*operation)(PointerData&), PointerData* pointer) {
    auto* listener = component.As<Listener>();
    if (listener && pointer)
        (listener->*operation)(*pointer);
    return listener;
}

bool Tell(Component& component, PointerEvent event, PointerData* pointer) {
    // A trigger answers by its bindings alone. An unbound event counts as not listened to, so
    // FindListener goes on to the parents.
    if (auto* trigger = component.As<EventTrigger>()) {
        if (!trigger->IsBound(event))
            return false;
        if (pointer)
            trigger->On(event)(*pointer);
        return true;
    }
    switch (event) {
    case PointerEvent::Enter:
        return Tell(component, &IPointerEnter::OnPointerEnter, pointer);
    case PointerEvent::Exit:
        return Tell(component, &IPointerExit::OnPointerExit, pointer);
    case PointerEvent::Down:
        return Tell(component, &IPointerDown::OnPointerDown, pointer);
    case PointerEvent::Up:
        return Tell(component, &IPointerUp::OnPointerUp, pointer);
    case PointerEvent::Click:
        return Tell(component, &IPointerClick::OnPointerClick, pointer);
    case PointerEvent::PotentialDrag:
        return Tell(component, &IPotentialDrag::OnPotentialDrag, pointer);
    case PointerEvent::BeginDrag:
        return Tell(component, &IBeginDrag::OnBeginDrag, pointer);
    case PointerEvent::Drag:
        return Tell(component, &IDrag::OnDrag, pointer);
    case PointerEvent::EndDrag:
        return Tell(component, &IEndDrag::OnEndDrag, pointer);
    case PointerEvent::Drop:
        return Tell(component, &IDrop::OnDrop, pointer);
    case PointerEvent::Scroll:
        return Tell(component, &IScroll::OnScroll, pointer);
    }
    return false;
}

} // namespace

// Null data makes Tell ask without calling a handler. Switched-off components don't count, so the
// search passes through them to the parent. A null object gives null.
Object* FindListener(Object* object, PointerEvent event) {
    for (; object; object = object->GetParent())
        for (auto& component : object->Components())
            if (component->IsActiveAndEnabled() && Tell(*component, event, nullptr))
                return object;
    return nullptr;
}

void TellListeners(Object& object, PointerEvent event, PointerData& pointer) {
    // By their handles: one may add or remove others.
    std::vector<Ref<Component>> components;
    for (auto& component : object.Components())
        components.push_back(component.get());
    // Each handle is checked again right before its call, since a handler told earlier may have
    // removed or disabled the next component.
    for (Ref<Component>& component : components)
        if (component && component->IsActiveAndEnabled())
            Guarded(object.Path() + ", a touch", [&] { Tell(*component, event, &pointer); });
}

} // namespace orbrush
