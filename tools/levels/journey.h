#pragma once

#include "tools/levels/dressing.h"

#include <map>

namespace orbrush::levels {

constexpr int LEVELS = 4000, WORLD = 24, FIRST_LESSONS = 10;
constexpr int MOST_OF_ONE_IDEA = 5; // levels in a world

enum class Effort { EASY = 1, MEDIUM, HARD };

/// What a level is meant to be, before anything is drawn.
struct LevelPlan {
    int level = 1;
    Effort effort = Effort::EASY;
    bool isEnd = false;   // of a world
    bool isGrand = false; // the idea at its largest: at the end of a world, and where a boss waits
    std::string mood;
    const Idea* lead = nullptr;      // of its world
    const Idea* idea = nullptr;      // none for the first lessons
    std::vector<const Idea*> others; // that may stand in when the idea gives no good board
    Stage stage = Stage::ALONE;
    Pattern pattern = Pattern::BLOBS;
    int colors = 4, rows = 10;
    float winRate = 0.8f;                   // of the average player's first tries
    float leastNeed = 8, greatestNeed = 12; // shots that the average player takes
    int fall = 15;                          // bubbles of the biggest turn before the winning one
};

using IdeasByLevel = std::map<int, std::string>;
/// All levels in order. worlds.csv settles the worlds. `byHand` names the ideas of the levels that somebody
/// drew, `drawn` those of all that are finished: they keep them when they are drawn anew.
std::vector<LevelPlan> PlanJourney(uint64_t seed, const IdeasByLevel& byHand, const IdeasByLevel& drawn);

const Idea* FindIdea(const std::string& name);
/// Levels in which an idea rests, and with it those that look like it from afar.
constexpr int PAUSE = 4;
bool LookAlike(const Idea& one, const Idea& other);

/// In the middle of a world much falls at once.
constexpr bool IsFeast(int level) {
    return level % WORLD == WORLD / 2;
}
bool BringsNewPiece(int level);
/// A few levels later it returns much as it came.
bool PractisesNewPiece(int level);

/// Whether the players know all that a board holds. A new piece comes alone, is practised twice, and rests
/// for a while before it joins others.
bool KnowsPieces(const Canvas& canvas, const LevelPlan& plan);

} // namespace orbrush::levels
