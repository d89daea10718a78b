#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Stands in the game only for its testers.
class ZibTesterTool : public ZibSingletonSafe<ZibTesterTool> {
public:
    bool isConsoleOn = false; // on a tester's device

    static bool isTester() { return HasInstance() && Instance()->isConsoleOn; }
};

} // namespace orbrush
