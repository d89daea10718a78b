#include "engine/ui/toggle.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<Toggle> TOGGLE("Toggle");
static const ComponentName<ToggleGroup> GROUP("ToggleGroup");

void Toggle::Describe(Members& members) {
    Selectable::Describe(members);
    members.Add("on", &Toggle::isOn);
    ORBRUSH_MEMBERS(members, Toggle, mark, offMark, group, valueChanged);
    members.Operation("SetOn", &Toggle::SetOn);
    members.Operation("Flip", &Toggle::Flip);
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    if (group)
        group->Join(*this);
    ShowMarks();
}

void Toggle::ShowMarks() {
    if (mark)
        mark->SetActive(isOn);
    if (offMark)
        offMark->SetActive(!isOn);
}

void Toggle::SetOnSilently(bool on) {
    if (isOn == on || (!on && group && !group->MayGoOff(*this)))
        return;
    isOn = on;
    ShowMarks();
    if (on && group)
        group->Choose(*this);
}

void Toggle::SetOn(bool on) {
    const bool before = isOn;
    SetOnSilently(on);
    if (isOn != before)
        valueChanged(isOn);
}

void Toggle::OnPointerClick(PointerData&) {
    if (IsInteractable())
        Flip();
}

void ToggleGroup::Describe(Members& members) {
    Component::Describe(members);
    members.Add("allowNone", &ToggleGroup::allowNone);
}

Ref<Toggle> ToggleGroup::Chosen() const {
    auto chosen =
        std::find_if(toggles.begin(), toggles.end(), [](auto& toggle) { return toggle && toggle->isOn; });
    return chosen == toggles.end() ? nullptr : *chosen;
}

void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(toggles, [&](auto& known) { return !known || known == &toggle; });
    toggles.push_back(&toggle);
    if (toggle.isOn)
        Choose(toggle);
}

void ToggleGroup::Choose(Toggle& toggle) {
    for (Ref<Toggle>& other : std::vector(toggles))
        if (other && other != &toggle && other->isOn) {
            other->isOn = false;
            other->ShowMarks();
            other->valueChanged(false);
        }
}

} // namespace orbrush
