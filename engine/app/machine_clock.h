#pragma once

#include "engine/base/date_time.h"

#include <string>

namespace orbrush {

/// How long the machine has been on, sleep included. Nobody can set this clock, but it begins anew with the
/// machine.
struct MachineClock {
    std::string start; // differs for each time that the machine was started
    TimeSpan running;

    static MachineClock Read();
};

} // namespace orbrush
