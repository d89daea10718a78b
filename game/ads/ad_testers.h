#pragma once

#include "game/core/testers/tester_switch.h"

#include <string>

namespace orbrush {

// What testers can switch: nobody is left alone for what was bought, there is always something to multiply on
// the win screen, and which offers it has: "Normal", "VariantA" or "VariantB".
inline constexpr TesterSwitch DisablePremiumFactor{"DisablePremiumFactor", TesterSwitch::UNTIL_END},
    TestRewardMultiplier{"TestRewardMultiplier", TesterSwitch::UNTIL_END};
std::string& WinScreenAdsExperiment();

/// What testers can do with advertisements.
void JoinAdTesters();

} // namespace orbrush
