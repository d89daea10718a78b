#pragma once

#include "engine/reflect/describe.h"

#include <string>
#include <vector>

namespace orbrush {

/// The levels that count as goals of one game.
struct ZibasGoals {
    std::string GameId;
    std::vector<int> LevelGoals;

    static void Describe(Members& m) {
        m.Add("GameId", &ZibasGoals::GameId);
        m.Add("LevelGoals", &ZibasGoals::LevelGoals);
    }
};

} // namespace orbrush
