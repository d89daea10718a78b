#pragma once

#include "tools/levels/dressing.h"
#include "tools/levels/games.h"

namespace orbrush::levels {

/// The shots that a board takes with its idea and without it.
struct Evidence {
    float good = 0, average = 0;               // shots needed on the board
    float goodWithout = 0, averageWithout = 0; // and on its counter-board
    float Factor() const { return (goodWithout + averageWithout) / (good + average); }
};

/// Has players play a board with the idea and without it; the average one `games` times. For somebody who is
/// blind to an idea both boards are the same.
Evidence Prove(const MapData& with, const MapData& without, Proof proof, int level, const PointRules& rules,
               int games, uint64_t seed);
Evidence Prove(const Board& board, Proof proof, int level, const PointRules& rules, int games, uint64_t seed);

/// Whether such a factor shows that the idea matters.
bool Matters(Proof proof, float factor);

} // namespace orbrush::levels
