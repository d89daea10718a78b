#pragma once

#include "game/board/level_player.h"

#include <string>
#include <vector>

namespace orbrush::levels {

/// Shots for measuring: more than anybody should need.
constexpr int PLENTY = 60;

/// What one game showed.
struct Outcome {
    bool won = false;
    int shots = 0;      // that it took; one that was given back doesn't count
    int turns = 0;      // with those
    int score = 0;      // before the shots that are left turn into points
    int fall = 0;       // bubbles of the biggest turn before the winning one
    bool blind = false; // once all that could be played was out of view
    float ending = 0;   // the share of the board that was still there before the winning shot
    float missed = 0;   // the share of the shots that took nothing
    int drySpell = 0;   // the most shots in a row that took nothing
    int dryEnd = 0;     // shots that took nothing once three quarters of the board were gone
};
std::vector<Outcome> PlayMany(const MapData& mapData, int level, int balls, const PointRules& rules,
                              const PlayerSkill& skill, int games, uint64_t seed, bool hasGifts = false);

/// What is left of a level's shots for whoever plays well.
int FewestShots(int balls);

/// The gifts of a winning streak: the first ones of them on a board that rests. There are none before
/// level 24.
constexpr int FIRST_GIFTS = 24, MOST_GIFTS = 3;
void PlaceGifts(LevelPlay& play, int count);

/// How soon the good player wins when a winning streak has put its gifts on the board: shares of the games.
struct GiftedWins {
    float atOnce = 0; // with the first shot
    float three = 0;  // with three shots at the most
    float third = 0;  // with a third of the level's shots
    float ever = 1;   // with all of them
};
GiftedWins WinsWithGifts(const MapData& mapData, int level, int balls, const PointRules& rules, int games,
                         uint64_t seed);

/// The share of games that those gifts cost a player: a blast may set off what bites, or take what would have
/// opened the way. Below 0 where they help.
float LostToGifts(const MapData& mapData, int level, int balls, const PointRules& rules,
                  const PlayerSkill& skill, int games);

/// How dry the games were.
struct Dryness {
    float spells = 0; // share of the games in which four shots in a row took nothing
    float end = 0;    // shots of a game that took nothing once three quarters of the board were gone
};
Dryness DrynessOf(const std::vector<Outcome>& outcomes);

/// The share of games in which the good player's first shot pops nothing; a chain that it breaks is no start.
float MissesFirst(const MapData& mapData, int level, const PointRules& rules, int games);

/// How often somebody wins who never plans ahead, with all the shots that whoever is stuck is given: a share
/// of so many games. He never bounces, or only now and then.
float WinsCarelessly(const MapData& mapData, int level, int balls, const PointRules& rules, int games,
                     bool bounces);

/// Whether somebody who never bounces gets through at all: wins one game in twenty with that help.
bool IsWonStraight(const MapData& mapData, int level, int balls, const PointRules& rules);

/// Whether a patient person who aims well but never bounces gets through: an easy level lets him soon.
bool IsEasyStraight(const MapData& mapData, int level, int balls, const PointRules& rules);

float WinShare(const std::vector<Outcome>& outcomes);
/// The mean number of shots; a lost game counts as all of them.
float MeanNeed(const std::vector<Outcome>& outcomes);
/// With the points for the shots that are left.
int FinalScore(const Outcome& outcome, int balls, const PointRules& rules);
/// The value that this share of the values lies below.
int Quantile(std::vector<int> values, float share);

} // namespace orbrush::levels
