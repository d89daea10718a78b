#pragma once

#include "game/board/board_space.h"
#include "game/board/level_play.h"

#include <memory>

namespace orbrush {

struct LevelStart {
    int level = 1; // as the map counts
    int extraBalls = 0;
    uint64_t seed = 1;
    BoardSpace space;
};

/// Makes a level ready to be played. Null when it has no shots, points or bubbles to play by, which the log
/// tells: then the player is told, too, goes back to where they came from and loses nothing.
std::unique_ptr<LevelPlay> StartLevel(const LevelStart& start);

} // namespace orbrush
