#include "tools/levels/curve.h"

#include "tools/levels/pieces.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr Reach REACHES[] = {
    {10, 0.99f, 0.99f, 0.99f, 0.99f, 2, 5, 3, 6, 8, Stage::ALONE},
    {100, 0.93f, 0.80f, 0.68f, 0.65f, 3, 4, 8, 12, 9, Stage::TURNED},
    {300, 0.91f, 0.76f, 0.62f, 0.58f, 4, 4, 9, 14, 10, Stage::OBSTRUCTED},
    {1000, 0.89f, 0.73f, 0.56f, 0.52f, 4, 5, 10, 16, 11, Stage::KEY},
    {2500, 0.87f, 0.70f, 0.51f, 0.47f, 4, 5, 11, 18, 12, Stage::KEY},
    {LEVELS, 0.85f, 0.67f, 0.47f, 0.43f, 4, 6, 12, 20, 13, Stage::FALSE_FRIEND},
};

} // namespace

const Reach& ReachOf(int level) {
    return *std::ranges::find_if(REACHES, [=](const Reach& reach) { return level <= reach.last; });
}

std::vector<Effort> PlanEfforts() {
    constexpr char WAVES[] = "EEMEMHEMMEHEMEMHEMMEMMEH";
    std::vector<Effort> efforts(LEVELS + 2, Effort::EASY);
    auto at = [&](int level) -> Effort& { return efforts[size_t(std::clamp(level, 0, LEVELS + 1))]; };
    for (int level = 1; level <= LEVELS; ++level) {
        int world = (level - 1) / WORLD + 1, place = (level - 1) % WORLD + 1;
        char wave = WAVES[place - 1];
        if (wave == 'H' && place < 16 && world <= 4)
            wave = 'M';
        if (wave == 'H' && world == 1)
            wave = 'M';
        if ((place == 19 && level > 1000) || (place == 9 && level > 2500))
            wave = 'H';
        at(level) = wave == 'E' ? Effort::EASY : wave == 'M' ? Effort::MEDIUM : Effort::HARD;
    }
    // Bosses take over the nearest hard level, but for the ends of worlds: nothing there is harder. Near the
    // first one there are few.
    for (int boss = BOSSES; boss <= LEVELS; boss += BOSSES) {
        for (int away = 0; away < WORLD && boss > BOSSES; ++away)
            if (int hard = at(boss - away) == Effort::HARD ? boss - away : boss + away;
                at(hard) == Effort::HARD && (!IsEndOfWorld(hard) || hard == boss)) {
                at(hard) = Effort::MEDIUM;
                break;
            }
        at(boss) = Effort::HARD;
    }
    for (int level = 1; level <= LEVELS; ++level) {
        if (level <= FIRST_LESSONS || BringsNewPiece(level))
            at(level) = Effort::EASY;
        if (at(level - 1) == Effort::HARD)
            at(level) = Effort::EASY;
    }
    return efforts;
}

} // namespace orbrush::levels
