#pragma once

#include "tools/levels/games.h"

namespace orbrush::levels {

/// What many games told about a board with its shots.
struct Figures {
    float good = 0, average = 0, careless = 0; // share of first tries won
    float fewest = 0;                    // the good player, with the fewest shots that the game may give
    float goodNeed = 0, averageNeed = 0; // shots that winners took
    float quick = 0;                     // share of the good player's wins with a third of the shots
    int fall = 0;                        // bubbles of the usual biggest turn before the winning one
    GiftedWins gifted;                   // how soon it is over with the gifts of a winning streak
    float blind = 0;                     // share in which nothing to play was in view once
    float missed = 0;                    // share of the good player's shots that take nothing
    float ending = 0;                    // share of the board that falls with the good player's winning shot
};

/// Gives a board the shots with which the average player wins as often as is wished, never less than
/// `leastRate`, and its stars.
LevelConfigData MeasureLevel(const MapData& mapData, int level, float winRate, float leastRate,
                             int fewestShots, const PointRules& rules, int games, uint64_t seed,
                             Figures& figures);

/// For a sheet: "14 shots 98/75/12 fall 29".
std::string Tell(const LevelConfigData& row, const Figures& figures);

} // namespace orbrush::levels
