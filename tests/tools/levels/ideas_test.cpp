#include "tools/levels/dressing.h"

#include "game/board/level_check.h"

#include <gtest/gtest.h>
#include <set>

namespace orbrush::levels {
namespace {

struct EachIdea : testing::TestWithParam<size_t> {
    const Idea& idea = AllIdeas()[GetParam()];
};

TEST_P(EachIdea, DrawsSoundBoardsThatDiffer) {
    constexpr int BOARDS = 60;
    std::set<std::string> seen;
    for (int i = 0; i < BOARDS; ++i) {
        SCOPED_TRACE(idea.name + ", board " + std::to_string(i));
        Random random(uint64_t(i) * 97 + 5);
        const Look look{.pattern = Pattern(i % 5), .colors = 3 + i % 4, .palette = ShuffledPalette(random)};
        const Stage stage = Stage(1 + i % 5);
        const int rows = 8 + i % 17, level = std::max(idea.firstLevel, 11) + i * 40;
        const Sketch sketch =
            idea.draw({random, level, stage, rows, look.colors, look.palette, i % 12 == 11});
        const Board board = Dress(i % 2 ? Mirrored(sketch) : sketch, look, random);

        const MapData mapData = board.ToMap();
        const LevelConfigData row{level, mapData.CountSquirrel(), 1, 1, 1, 2, 3};
        EXPECT_EQ(CheckLevel(mapData, row), std::vector<std::string>{});
        seen.insert(WriteGrid(sketch.canvas.ToRows()));
        if (idea.proof != Proof::BLIND)
            EXPECT_NE(board.ToCounterMap().BubbleData, mapData.BubbleData)
                << "the idea can't be switched off";
    }
    EXPECT_EQ(seen.size(), size_t(BOARDS));
}

INSTANTIATE_TEST_SUITE_P(AllIdeas, EachIdea, testing::Range<size_t>(0, AllIdeas().size()),
                         [](const auto& info) {
                             std::string name = AllIdeas()[info.param].name;
                             std::erase_if(name, [](char c) { return !std::isalnum(c); });
                             return name;
                         });

} // namespace
} // namespace orbrush::levels
