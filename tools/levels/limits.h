#pragma once

#include "tools/levels/figures.h"
#include "tools/levels/idea.h"

#include <string>
#include <vector>

namespace orbrush::levels {

/// What every level keeps, however hard it is meant to be: shares of the games that are won.
constexpr float LEAST_AVERAGE = 0.4f, LEAST_GOOD = 0.95f, LEAST_FEWEST = 0.5f;

/// The good player's games that may be over that soon with the gifts of a winning streak: they help a lot,
/// but leave a level to play.
GiftedWins MostWithGifts(int level);
/// The average player's games in which he may shoot at an empty sky once.
constexpr float MOST_BLIND = 0.01f;
/// Of the good player's games that he still wins with those gifts: a blast may set off what bites.
constexpr float LEAST_WITH_GIFTS = 0.88f;
/// Of the games that they may cost the average player, and the good one with the fewest shots: whoever keeps
/// winning shouldn't be worse off.
constexpr float MOST_LOST_TO_GIFTS = 0.05f, MOST_LOST_BY_GOOD = 0.1f;
/// Of the good player's shots that may take nothing, and of his games that may begin with one.
constexpr float MOST_MISSED = 0.25f, MOST_FIRST_MISSED = 0.5f;
/// Of the average player's games in which four shots in a row may take nothing, and the shots of a game that
/// may take nothing once three quarters of the board are gone.
constexpr float MOST_DRY_SPELLS = 0.25f, MOST_DRY_ENDS = 1;
/// Of the board that may fall unplayed with the winning shot.
constexpr float GREATEST_ENDING = 0.45f;
/// Of the games that the careless player should win with all the help there is: so a dozen tries do.
constexpr float LEAST_CARELESS = 0.3f;
/// Shots that the average winner of a hard level should take.
constexpr float LEAST_TAKEN_HARD = 14;
/// Bubbles that the biggest turn takes, in the middle game of the average player.
int LeastFall(int level);

/// The good player's games that should be over with a third of the shots, at most.
float MostQuickWins(int level);

/// What is wrong with a level that is proved and measured, in plain words. `factor` is that of its idea's
/// proof.
std::vector<std::string> BrokenLimits(int level, Proof proof, float factor, const Figures& figures,
                                      const LevelConfigData& row);

/// What everybody sees before the first shot. The first lessons are small.
std::vector<std::string> ShapeFaults(const MapData& mapData);

/// What the game's own check says about a board with its shots and stars, without the level's number.
std::vector<std::string> BoardFaults(const MapData& mapData, const LevelConfigData& row);
/// The same for a board that has none yet.
std::vector<std::string> BoardFaults(const MapData& mapData);

} // namespace orbrush::levels
