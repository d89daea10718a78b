#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

struct PayWallConfig {
    int Level = 0;
    int Trial = 0;

    static void Describe(Members& m) {
        m.Add("Level", &PayWallConfig::Level);
        m.Add("Trial", &PayWallConfig::Trial);
    }
};

} // namespace orbrush
