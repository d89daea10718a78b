#include "game/tools/long_press_button.h"

#include "engine/object/component_type.h"
#include "game/tools/debug_console.h"

namespace orbrush {

static const ComponentName<EnableLongPressButton> ENABLE_LONG_PRESS_BUTTON("EnableLongPressButton");

void EnableLongPressButton::OnPointerDown(PointerData&) {
    clicking = true;
    totalDownTime = 0;
    totalClicks = 1; // to which the one at the end is added
}

void EnableLongPressButton::OnPointerUp(PointerData&) {
    clicking = false;
    DebugConsole::Instance()->HideToastSoon();
}

void EnableLongPressButton::OnStep() {
    if (!clicking)
        return;
    totalDownTime += App().clock.RealStep();
    if (!IsHeld())
        return;
    RunAgain();
    DebugConsole::Instance()->ShowToast(command.hold.toast(++totalClicks));
}

void EnableLongPressButton::RunAgain() {
    if (command.hold.before)
        command.hold.before(totalDownTime > TapDurationFinalIndex);
    TesterCommands::Run(command);
}

void EnableLongPressButton::Click() {
    if (IsHeld())
        RunAgain();
    else if (command.hold.tap)
        command.hold.tap();
    else
        TesterCommands::Run(command);
}

} // namespace orbrush
