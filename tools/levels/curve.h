#pragma once

#include "tools/levels/idea.h"

#include <vector>

namespace orbrush::levels {

constexpr int LEVELS = 4000, WORLD = 24, FIRST_LESSONS = 10;
constexpr int BOSSES = 50;               // levels from one to the next
constexpr int MOOD_RETURNS = 12 * WORLD; // levels, until the same mood has another world

enum class Effort { EASY = 1, MEDIUM, HARD };

constexpr bool IsEndOfWorld(int level) {
    return level % WORLD == 0;
}
/// In the middle of a world much falls at once.
constexpr bool IsFeast(int level) {
    return level % WORLD == WORLD / 2;
}

/// How hard each level is, by its number: waves of easy and hard. After every hard level comes an easy one,
/// and what is new is easy.
std::vector<Effort> PlanEfforts();

/// One row of the curve that rises gently to the last level.
struct Reach {
    int last;                      // level
    float easy, medium, hard, end; // first tries that the average player wins
    int leastColors, mostColors;
    float leastNeed, greatestNeed; // shots that the average player takes
    int rows;
    Stage stage; // the furthest
};
const Reach& ReachOf(int level);

} // namespace orbrush::levels
