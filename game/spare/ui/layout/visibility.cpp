/*
 * Decides which objects of a scene can be seen, by the way the screen is held and by platform.
 * OrientationVisibility sets its object active or inactive at start and on each change of
 * orientation. IosOnly and NonAndroidOnly destroy their objects on creation, while AndroidOnly and
 * NonIosOnly have no code and leave theirs in place.
 */
#include "game/spare/ui/layout/visibility.h"

#include "engine/draw/canvas.h"
#include "game/core/log.h"

namespace orbrush {
namespace {

const ComponentName<OrientationVisibility> ORIENTATION("OrientationVisibility");
const ComponentName<IosOnly> IOS_ONLY("IosOnly");
const ComponentName<NonAndroidOnly> NON_ANDROID_ONLY("NonAndroidOnly");
const ComponentName<AndroidOnly> ANDROID_ONLY("AndroidOnly");
const ComponentName<NonIosOnly> NON_IOS_ONLY("NonIosOnly");
const ComponentName<HideInEditor> HIDE_IN_EDITOR("HideInEditor");

} // namespace

EnumNames NamesOf(DeviceOrientationMonitor::Orientation) {
    return {{"NONE", 0}, {"LANDSCAPE", 1}, {"PORTRAIT", 2}};
}

void OrientationVisibility::Describe(Members& members) {
    Component::Describe(members);
    members.Add("visibleOrientation", &OrientationVisibility::visibleOrientation);
}

void OrientationVisibility::OnCreated() {
    // Added at creation and kept while inactive, because Refresh switches off this very object and
    // must still hear the change that brings it back.
    DeviceOrientationMonitor::Instance()->OrientationChanged.Add(this, &OrientationVisibility::Refresh);
}

void OrientationVisibility::Refresh() {
    const auto now = DeviceOrientationMonitor::Instance()->orientation;
    // While the monitor reports NONE the object is shown, whichever orientation it asks for.
    GetObject().SetActive(now == DeviceOrientationMonitor::NONE || now == visibleOrientation);
}

void IosOnly::OnCreated() {
    ZibLog::Dbg("Destroying: " + GetObject().name);
    GetObject().Destroy();
}

void NonAndroidOnly::OnCreated() {
    GetObject().Destroy();
}

void HideInEditor::OnEnabled() {
    // Overrides whatever lower alpha the scene has stored; an object without a CanvasGroup is left
    // as it is.
    if (const Ref<CanvasGroup> group = GetObject().Get<CanvasGroup>())
        group->alpha = 1;
}

} // namespace orbrush
