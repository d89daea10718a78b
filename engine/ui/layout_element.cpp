/*
 * Registers the component and its values, which WantedSize puts above what the object's other
 * components want, and `ignoreLayout`, which takes the object out of its group.
 */
#include "engine/ui/layout_element.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<LayoutElement> LAYOUT_ELEMENT("LayoutElement");

void LayoutElement::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, LayoutElement, ignoreLayout, minWidth, minHeight, preferredWidth,
                    preferredHeight, flexibleWidth, flexibleHeight);
}

} // namespace orbrush
