#include "engine/ui/layout_element.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<LayoutElement> LAYOUT_ELEMENT("LayoutElement");

void LayoutElement::Describe(Members& members) {
    Component::Describe(members);
    members.Add("ignoreLayout", &LayoutElement::ignoreLayout);
    members.Add("minWidth", &LayoutElement::minWidth);
    members.Add("minHeight", &LayoutElement::minHeight);
    members.Add("preferredWidth", &LayoutElement::preferredWidth);
    members.Add("preferredHeight", &LayoutElement::preferredHeight);
    members.Add("flexibleWidth", &LayoutElement::flexibleWidth);
    members.Add("flexibleHeight", &LayoutElement::flexibleHeight);
}

} // namespace orbrush
