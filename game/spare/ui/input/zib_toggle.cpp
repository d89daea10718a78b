/*
 * Keeps a picture, or a pair of objects, in step with the Toggle on the same object. OnEnabled
 * finds that toggle and listens to it until OnDisabled. SetToggle serves the toggle's event, Flip
 * and outside callers alike, and it needs the toggle that OnEnabled found.
 */
#include "game/spare/ui/input/zib_toggle.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/toggle.h"
#include "game/core/log.h"
#include "game/ui/widgets/show_if_any.h"

namespace orbrush {
namespace {

const ComponentName<ZibToggle> TOGGLE("ZibToggle");

} // namespace

void ZibToggle::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ZibToggle, on, off, valueImage, onObj, offObj);
    members.Operation("SetToggle", &ZibToggle::SetToggle);
    members.Operation("Toggle", &ZibToggle::Flip);
}

void ZibToggle::OnEnabled() {
    myToggle = GetObject().Get<Toggle>();
    if (!myToggle)
        return ZibLog::Error(GetObject().name + " - please attach toggle");
    myToggle->valueChanged.Add(this, &ZibToggle::SetToggle);
}

void ZibToggle::OnDisabled() {
    if (myToggle)
        myToggle->valueChanged.Remove(this, &ZibToggle::SetToggle);
}

void ZibToggle::SetToggle(bool value) {
    // For callers other than the toggle's own event, such as Flip, this is what moves the toggle
    // itself.
    myToggle->SetOn(value);
    // An image takes precedence: when it is set, onObj and offObj are left untouched.
    if (valueImage) {
        valueImage->overrideSprite = value ? on : off;
        return;
    }
    ShowIfAny(onObj, value);
    ShowIfAny(offObj, !value);
}

void ZibToggle::Flip() {
    SetToggle(!myToggle->IsOn());
}

} // namespace orbrush
