#include "game/core/testers/tester_switch.h"

#include "engine/store/obscured_store.h"
#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"

#include <map>

namespace orbrush {
namespace {
struct Passing : std::map<std::string, bool> {};
} // namespace

bool TesterSwitch::operator()() const {
    const bool isOn = lasting == KEPT ? App().obscuredStore->GetBool(key) : App().Service<Passing>()[key];
    return isOn && TesterRight::IsGiven() &&
           App().obscuredStore->GetInt(ZibTesterTool::PP_TESTER_STATUS) == 1;
}

void TesterSwitch::Set(bool on) const {
    if (lasting == KEPT)
        App().obscuredStore->SetBool(key, on);
    else
        App().Service<Passing>()[key] = on;
}

void TesterSwitch::EndPassing() {
    App().Service<Passing>().clear();
}

} // namespace orbrush
