#include "game/core/testers/tester_switch.h"

#include "engine/store/obscured_store.h"
#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"

namespace orbrush {

bool TesterSwitch::operator()() const {
    return App().obscuredStore->GetBool(key) && TesterRight::IsGiven() &&
           App().obscuredStore->GetInt(ZibTesterTool::PP_TESTER_STATUS) == 1;
}

void TesterSwitch::Set(bool on) const {
    App().obscuredStore->SetBool(key, on);
}

} // namespace orbrush
