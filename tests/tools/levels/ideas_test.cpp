#include "game/level/level_check.h"
#include "tools/levels/dressing.h"

#include <gtest/gtest.h>

namespace orbrush::levels {
namespace {

/// Whatever is asked of an idea, its board can be played, and so can the one that switches the idea off.
TEST(Ideas, DrawSoundBoards) {
    constexpr int BOARDS = 120, LEVELS_OF_STAGES[] = {0, 0, 100, 400, 1000, 2500};
    for (const Idea& idea : AllIdeas()) {
        int unsound = 0;
        std::string fault;
        for (int i = 0; i < BOARDS; ++i) {
            Random random{uint64_t(i)};
            Look look;
            look.pattern = Pattern(i % 5);
            look.palette = ShuffledPalette(random);
            look.colors = 3 + i % 4;
            int stage = 1 + i / 4 % 5, rows = 7 + i % 16;
            int level = std::max(idea.firstLevel, LEVELS_OF_STAGES[stage] + i);
            Sketch sketch =
                idea.draw({random, level, Stage(stage), rows, look.colors, look.palette, i % 7 == 0});
            EXPECT_EQ(sketch.counter.empty(), idea.proof == Proof::BLIND) << idea.name << ", board " << i;
            for (auto [spot, id] : sketch.counter)
                EXPECT_TRUE(sketch.canvas.Inside(spot)) << idea.name << ", board " << i;
            Board board = Dress(sketch, look, random);
            MapData map = board.ToMap();
            EXPECT_FALSE(board.ToCounterMap().BubbleData.empty()) << idea.name << ", board " << i;
            if (auto faults = CheckLevel(map, {level, map.CountSquirrel(), 1, 1, 1, 2, 3}); !faults.empty()) {
                ++unsound;
                fault = faults.front();
            }
        }
        // The maker draws anew where a board isn't sound; that must stay rare.
        EXPECT_LE(unsound, BOARDS / 20) << idea.name << ": " << fault;
    }
}

} // namespace
} // namespace orbrush::levels
