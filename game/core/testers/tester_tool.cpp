#include "game/core/testers/tester_tool.h"

#include "engine/store/obscured_store.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_right.h"

namespace orbrush {

static const ComponentName<ZibTesterTool> ZIB_TESTER_TOOL("ZibTesterTool");

void ZibTesterTool::Describe(Members& m) {
    Component::Describe(m);
    m.Add("debugConsole", &ZibTesterTool::debugConsole);
}

bool ZibTesterTool::IsTester() const {
    return testerStatus == 1 && TesterRight::IsGiven();
}

bool ZibTesterTool::IsDebugOnForTester() const {
    return IsTester() && debugConsole && debugConsole->IsActive();
}

void ZibTesterTool::TogglePlayerAsTester() {
    if (!TesterRight::IsGiven())
        return;
    testerStatus = testerStatus == 1 ? 0 : 1;
    Save(); // the switches read it there
    ShowConsole();
}

void ZibTesterTool::Init() {
    testerStatus = App().obscuredStore->GetInt(PP_TESTER_STATUS);
}

/// The console comes and goes with the right, and so does what was switched in it.
void ZibTesterTool::ShowConsole() {
    if (!debugConsole || debugConsole->IsActive() == IsTester())
        return;
    debugConsole->SetActive(IsTester());
    if (IsTester())
        return;
    EnhancedDebugTool::Now() = {};
    TesterSwitch::EndPassing();
}

void ZibTesterTool::Save() {
    App().obscuredStore->SetInt(PP_TESTER_STATUS, testerStatus);
}

} // namespace orbrush
