#include "game/ui/input/toggles.h"

#include "engine/object/component_type.h"
#include "engine/ui/toggle.h"

namespace orbrush {
namespace {

const ComponentName<CustomToggle> CUSTOM_TOGGLE("CustomToggle");

void Show(const Ref<Object>& object, bool on) {
    if (object)
        object->SetActive(on);
}

} // namespace

void CustomToggle::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, CustomToggle, toggleDelegate, toggleState, OnGroup, OffGroup);
    members.Operation("Toggle", &CustomToggle::Flip);
}

void CustomToggle::SetToggle(bool enable, bool invokeDelegate) {
    toggleState = enable;
    Show(OnGroup, enable);
    Show(OffGroup, !enable);
    if (const Ref<Toggle> toggle = GetObject().Get<Toggle>())
        toggle->SetOn(enable);
    if (invokeDelegate)
        toggleDelegate(enable);
}

} // namespace orbrush
