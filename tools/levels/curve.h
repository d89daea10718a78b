#pragma once

#include "engine/base/random.h"
#include "tools/levels/drawings.h"

#include <string>

namespace orbrush::levels {

enum Category { EASY = 1, MEDIUM = 2, HARD = 3 };

/// The one idea of a level besides its drawing: a kind of bubble, or how the birds are kept.
enum class Idea {
    NONE,
    CAGE,
    BLANK,
    DOUBLE,
    CHAIN,
    STAR,
    MUSHROOM,
    SHELL,
    MINUS,
    PLUS,
    HOLE,
    THUNDER,
    FROST,
    BUMPER,
    BOMB,
    COLUMN,
    BIG_BOMB
};
std::string NameOf(Idea idea);

/// What a level is meant to be, before anything is drawn.
struct LevelPlan {
    int level = 1;
    Category category = EASY;
    int colors = 4;
    int rows = 10;
    int birds = 3;
    int largestArea = 15; // of one colour, in bubbles
    float shots = 14;     // that an average player should need
    Idea idea = Idea::NONE;
    Idea second = Idea::NONE;
    bool introduces = false; // the game explains the idea at this level
    const NamedRecipe* recipe = nullptr;
};

Category CategoryOf(int level);
LevelPlan PlanLevel(int level, uint64_t seed);

/// The share of first tries that an average player should win.
float WinRate(int level, Category category);

} // namespace orbrush::levels
