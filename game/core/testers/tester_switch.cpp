#include "game/core/testers/tester_switch.h"

#include "engine/store/obscured_store.h"
#include "game/core/testers/tester_right.h"

namespace orbrush {

bool TesterSwitch::operator()() const {
    return App().obscuredStore->GetBool(key) && TesterRight::IsGiven();
}

void TesterSwitch::Set(bool on) const {
    App().obscuredStore->SetBool(key, on);
}

} // namespace orbrush
