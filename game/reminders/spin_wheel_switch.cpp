#include "game/reminders/spin_wheel_switch.h"

#include "engine/object/component_type.h"
#include "game/core/store/setting.h"
#include "game/ui/input/toggles.h"

namespace orbrush {
namespace {
const ComponentName<SpinWheelNotificationToggleButton> SPIN_WHEEL_SWITCH("SpinWheelNotificationToggleButton");
} // namespace

void SpinWheelNotificationToggleButton::Describe(Members& m) {
    Component::Describe(m);
    m.Add("toggle", &SpinWheelNotificationToggleButton::toggle).Required();
    m.Operation("SetOn", &SpinWheelNotificationToggleButton::SetOn);
}

void SpinWheelNotificationToggleButton::OnEnabled() {
    toggle->SetToggle(ZibSetting::Instance()->userSetting.spinNotificationOn, false);
}

void SpinWheelNotificationToggleButton::SetOn(bool on) {
    ZibSetting::Instance()->userSetting.spinNotificationOn = on;
}

} // namespace orbrush
