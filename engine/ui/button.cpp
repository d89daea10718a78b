/*
 * Calls `click` when a pointer click arrives while the button is interactable, and adds `click`
 * and `Click` to the described members.
 */
#include "engine/ui/button.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<Button> BUTTON("Button");

void Button::Describe(Members& members) {
    Selectable::Describe(members);
    members.Add("click", &Button::click);
    members.Operation("Click", &Button::Click);
}

void Button::OnPointerClick(PointerData&) {
    if (IsInteractable())
        click();
}

} // namespace orbrush
