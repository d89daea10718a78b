#include "game/ui/input/toggles.h"

#include "engine/object/component_type.h"
#include "engine/ui/toggle.h"
#include "game/ui/widgets/show_if_any.h"

namespace orbrush {
namespace {

const ComponentName<CustomToggle> CUSTOM_TOGGLE("CustomToggle");

} // namespace

void CustomToggle::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, CustomToggle, toggleDelegate, toggleState, OnGroup, OffGroup);
    members.Operation("Toggle", &CustomToggle::Flip);
}

void CustomToggle::SetToggle(bool enable, bool invokeDelegate) {
    toggleState = enable;
    ShowIfAny(OnGroup, enable);
    ShowIfAny(OffGroup, !enable);
    if (const Ref<Toggle> toggle = GetObject().Get<Toggle>())
        toggle->SetOn(enable);
    if (invokeDelegate)
        toggleDelegate(enable);
}

} // namespace orbrush
