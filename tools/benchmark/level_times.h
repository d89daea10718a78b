#pragma once

namespace orbrush {

/// Milliseconds that a level takes while it is played.
struct LevelTimes {
    double step = 0, worstStep = 0; // the usual one, and the slowest of a hundred
    double picture = 0, worstPicture = 0;
};

/// The whole scene of a level, with everything that moves in it, and a shot every two seconds.
LevelTimes TimeLevel(int level);

} // namespace orbrush
