#include "tools/levels/composition.h"
#include "tools/levels/likeness.h"
#include "tools/levels/limits.h"
#include "tools/levels/texture.h"
#include "tools/levels/wishes.h"
#include "tools/levels/workshop.h"

#include "game/board/level_check.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/progress/level_files.h"

#include <gtest/gtest.h>
#include <set>

namespace orbrush::levels {
namespace {

struct LevelMaker : testing::Test {
    PointRules rules;
    void SetUp() override { ASSERT_TRUE(LevelFiles("resources").ReadPointRules(rules)); }

    /// A ceiling and a heap below it, which hangs on one strand or grows together with it. On the
    /// counter-board shells hold the heap.
    static Board Heap(bool hangs) {
        Sketch sketch{Canvas(10)};
        sketch.canvas.ForEach([&](Spot s) {
            if (s.y < 2 || s.y > 4 || s.x == 4 || !hangs)
                sketch.canvas.Set(s, ANY_COLOR);
        });
        sketch.birds = {{2, 6}, {7, 6}, {4, 8}, {8, 8}, {1, 8}};
        for (int x = 0; x < 11; x += 2)
            sketch.counter.push_back({{x, 5}, 15});
        Random random(3);
        return Dress(sketch, {.colors = 5, .palette = {1, 2, 3, 4, 5, 6}, .areaSize = 0.6f, .birds = 5},
                     random);
    }
};

TEST_F(LevelMaker, AProofTellsIdeasFromDecoration) {
    const Evidence rope = Prove(Heap(true), Proof::CLOSED, 100, rules, 30, 1);
    EXPECT_TRUE(Matters(Proof::CLOSED, rope.Factor())) << rope.Factor();
    Board pointless = Heap(false);
    pointless.counter = {{{0, 0}, 15}}; // a cell that holds anyway
    const Evidence none = Prove(pointless, Proof::CLOSED, 100, rules, 30, 1);
    EXPECT_FALSE(Matters(Proof::CLOSED, none.Factor())) << none.Factor();
}

TEST_F(LevelMaker, EachBrokenLimitIsNamed) {
    const Figures good{.good = 0.97f, .average = 0.7f, .fewest = 0.6f, .quick = 0.1f, .fall = 20};
    const LevelConfigData row{100, 3, 14, 9, 500, 1000, 2000};
    const auto broken = [&](auto change, float factor = 1.5f, Proof proof = Proof::CLOSED, int level = 101) {
        Figures figures = good;
        LevelConfigData changed = row;
        change(figures, changed);
        return BrokenLimits(level, proof, factor, figures, changed).size();
    };
    const auto nothing = [](Figures&, LevelConfigData&) {};
    EXPECT_EQ(broken(nothing), 0u);
    EXPECT_EQ(broken(nothing, 1.2f), 1u);
    EXPECT_EQ(broken(nothing, 0.7f, Proof::HARMLESS), 0u);
    EXPECT_EQ(broken(nothing, 0.9f, Proof::HARMLESS), 1u);
    EXPECT_EQ(broken(nothing, 1, Proof::CLOSED, 12), 0u) << "a new piece has nothing to be compared with";
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.average = 0.39f; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.good = 0.94f; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.fewest = 0.49f; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.quick = 0.3f; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.gifted = {0.1f, 0.15f, 0.3f}; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.gifted = {0, 0.3f, 0.3f}; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.gifted = {0, 0.1f, 0.6f}; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.blind = 0.05f; }), 1u);
    EXPECT_EQ(broken([](Figures& f, LevelConfigData&) { f.fall = 9; }), 1u);
    EXPECT_EQ(broken(nothing, 1.5f, Proof::CLOSED, 108), 1u) << "much falls at a feast";
    EXPECT_EQ(broken(nothing, 1.5f, Proof::CLOSED, 120), 1u) << "and at the end of a world";
    EXPECT_EQ(broken(nothing, 1.5f, Proof::CLOSED, 150), 1u) << "and where a boss waits";
    EXPECT_EQ(broken([](Figures&, LevelConfigData& r) { r.StarOneScore = 800; }), 1u);
    EXPECT_EQ(broken([](Figures&, LevelConfigData& r) { r.StarTwoScore = 1700; }), 1u);
}

TEST_F(LevelMaker, WishesNameWhatASoundLevelCouldDoBetter) {
    const std::vector<World> worlds = ReadWorlds("tools/levels");
    constexpr int END = 10 * WORLD;
    const World& world = worlds[END / WORLD - 1];
    const auto board =
        [](bool isClosed) { // a bird in a heap of one colour, or above shells from wall to wall
            Canvas canvas(8);
            canvas.ForEach([&](Spot s) { canvas.Set(s, isClosed && s.y == 5 ? BubbleIds::STONE : 1); });
            canvas.Set({4, 2}, 101);
            MapData mapData;
            mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
            return mapData;
        };
    const auto count = [&](int level, Effort effort, int shots, const std::string& idea,
                           bool isClosed = false) {
        LogEntry entry{.idea = idea, .effort = effort};
        entry.row.AverageBalls = shots;
        entry.row.Balls = 16;
        return WishesFor(level, board(isClosed), entry, world, rules).size();
    };
    const std::string lead = world.lead->name, other = lead == "cut the rope" ? "two ropes" : "cut the rope";
    EXPECT_EQ(count(END, Effort::HARD, 14, lead), 0u);
    EXPECT_EQ(count(END, Effort::HARD, 13, lead), 1u) << "soon over";
    EXPECT_EQ(count(END - 1, Effort::EASY, 9, other), 0u);
    EXPECT_EQ(count(END, Effort::HARD, 14, other), 1u) << "another idea than its world's";
    EXPECT_EQ(count(END - 1, Effort::EASY, 9, other, true), 1u) << "nobody gets through";
}

TEST_F(LevelMaker, ThinFirstScreensAndTrunksOfBlanksAreFaults) {
    const auto faults = [](int width, int firstBlankRow, int lastBlankRow, int besideBlanks = 0) {
        Canvas canvas(14);
        canvas.ForEach([&](Spot s) {
            const bool isBlank = s.y >= firstBlankRow && s.y <= lastBlankRow;
            if (s.y == 0 || s.x < (isBlank ? 1 : width))
                canvas.Set(s, isBlank ? BubbleIds::IRON : 1 + s.y / 2 % 3);
            else if (isBlank && s.x == 1)
                canvas.Set(s, besideBlanks);
        });
        MapData mapData;
        mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
        return ShapeFaults(mapData);
    };
    EXPECT_EQ(faults(3, 2, 3), std::vector<std::string>{});
    EXPECT_EQ(faults(2, 2, 3).size(), 1u) << "sixteen bubbles to aim at";
    EXPECT_EQ(faults(3, 2, 4).size(), 1u) << "three rows of blanks hold the rest";
    EXPECT_EQ(faults(3, 2, 4, 5).size(), 0u) << "so does a strand that can be cut";
    EXPECT_EQ(faults(3, 2, 4, BubbleIds::THUNDER_VERTICAL).size(), 0u) << "a strike takes the trunk";
}

TEST_F(LevelMaker, NothingHangsBelowATrunkOfBlanks) {
    for (const char* idea : {"cage", "fell the tree", "the mirror"})
        for (int i = 0; i < 60; ++i) {
            Random random(uint64_t(i) + 1);
            const Mood& mood = AllMoods()[size_t(i) % AllMoods().size()];
            const int level = 500 + i * 7;
            const Brief brief{random, level, Stage::KEY,    12 + i % 9, 5, {1, 2, 3, 4, 5, 6},
                              false,  &mood, {level, level}};
            const Sketch sketch = Compose(*FindIdea(idea), brief);
            const Board board = Dress(sketch, {.colors = 5, .palette = {1, 2, 3, 4, 5, 6}}, random);
            for (const std::string& fault : ShapeFaults(board.ToMap()))
                EXPECT_EQ(fault.find("trunk"), std::string::npos) << idea << ", board " << i;
            EXPECT_EQ(BoardFaults(board.ToMap()), std::vector<std::string>{}) << idea << ", board " << i;
        }
}

TEST_F(LevelMaker, OutlinesAreAlikeWhateverTheirColoursAndSides) {
    const auto board = [](std::initializer_list<Spot> holes, int color) {
        Canvas canvas(6);
        canvas.ForEach([&](Spot s) { canvas.Set(s, color); });
        for (Spot s : holes)
            canvas.Set(s, 0);
        MapData mapData;
        mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
        return SilhouetteOf(mapData);
    };
    const Silhouette whole = board({}, 1), left = board({{0, 4}, {0, 5}, {1, 5}}, 2);
    EXPECT_EQ(Likeness(left, board({{9, 4}, {10, 5}, {9, 5}}, 3)), 1);
    EXPECT_NEAR(Likeness(whole, left), 60.0f / 63, 0.001f);
}

TEST_F(LevelMaker, WhatIsSeenFirstCountsByItself) {
    const auto board = [](int rows, int highest) { // the lowest ten rows are the same
        Canvas canvas(rows);
        canvas.ForEach([&](Spot s) {
            if (s.y >= rows - 10 ? s.x < 6 : s.x < highest)
                canvas.Set(s, 1);
        });
        MapData mapData;
        mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
        return mapData;
    };
    const MapData low = board(12, 3), high = board(20, 9);
    EXPECT_EQ(Likeness(FirstScreenOf(low), FirstScreenOf(high)), 1);
    EXPECT_LT(Likeness(SilhouetteOf(low), SilhouetteOf(high)), 0.6f);
}

TEST_F(LevelMaker, RoofsAndWhatHangsInFrontRestForSomeLevels) {
    // The widths of the first two.
    const auto board = [](int roof, int pendant, int aside, int tip = 1, int top = 14) {
        Canvas canvas(16);
        canvas.ForEach([&](Spot s) {
            const bool hangs =
                s.x == 3 + aside || (s.y >= top && s.x >= 3 + aside && s.x < 3 + aside + pendant);
            if (s.y < 5 ? s.x < roof : hangs)
                canvas.Set(s, 1);
        });
        canvas.Set({3 + aside, 15}, tip);
        MapData mapData;
        mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
        return AppearanceOf(mapData);
    };
    const Appearance own = board(9, 3, 0);
    for (const auto& [other, levelsBetween, sameRoof, samePendant] :
         std::vector<std::tuple<Appearance, int, bool, bool>>{{board(9, 3, 2), 1, true, true},
                                                              {board(9, 3, 2), 6, true, false},
                                                              {board(9, 3, 2), 8, false, false},
                                                              {board(6, 3, 2), 1, false, true},
                                                              {board(9, 4, 0), 1, true, false},
                                                              {board(9, 1, 0), 1, true, false}}) {
        EXPECT_EQ(HasRoofOf(own, other, levelsBetween), sameRoof) << levelsBetween;
        EXPECT_EQ(HasPendantOf(own, other, levelsBetween), samePendant) << levelsBetween;
    }
    EXPECT_FALSE(HasPendantOf(board(9, 1, 0), board(9, 1, 0), 1)) << "a strand is no pendant";
    EXPECT_TRUE(HasPendantOf(board(9, 2, 0, 1, 15), board(9, 2, 2, 1, 15), 1)) << "but the tail of a kite is";
    EXPECT_TRUE(HasPendantOf(board(9, 1, 0, BubbleIds::THUNDER), board(9, 4, 2, BubbleIds::THUNDER), 1))
        << "whatever has a thunder at its end looks alike";
}

TEST_F(LevelMaker, TheSameSeedGivesTheSameSoundLevel) {
    const Care quick{
        .rounds = 3, .sketches = 4, .finalists = 1, .repaints = 1, .look = 4, .proof = 8, .games = 10};
    const auto make = [&](int variant) {
        LevelPlan plan = PlanJourney("tools/levels", 5, {}, {})[61];
        plan.others.clear();
        return Workshop(rules, 5, quick).Make(plan, variant);
    };
    const MadeLevel made = make(0), again = make(0);
    EXPECT_EQ(made.grid, again.grid);
    EXPECT_EQ(made.row, again.row);
    EXPECT_NE(made.grid, make(1).grid);

    MapData mapData;
    ASSERT_TRUE(mapData.LoadData(made.grid, "made"));
    EXPECT_EQ(CheckLevel(mapData, made.row), std::vector<std::string>{});
    EXPECT_LE(float(made.row.StarTwoScore), float(made.row.StarThreeScore) * 0.78f)
        << "the stars stand apart";
    EXPECT_LE(float(made.row.StarOneScore), float(made.row.StarTwoScore) * 0.7f);
}

TEST_F(LevelMaker, TheJourneyBreathesAndChangesItsTopic) {
    const std::vector<LevelPlan> plans = PlanJourney("tools/levels", 7, {}, {});
    std::map<const Idea*, int> led;
    for (size_t i = FIRST_LESSONS + 1; i < plans.size(); ++i) {
        const LevelPlan &plan = plans[i], &before = plans[i - 1];
        if (before.effort == Effort::HARD)
            EXPECT_EQ(plan.effort, Effort::EASY) << plan.level;
        EXPECT_NE(plan.idea, before.idea) << plan.level;
        EXPECT_LE(plan.idea->firstLevel, plan.level);
        if (plan.level % WORLD == 1) {
            const int world = plan.level / WORLD;
            if (led.count(plan.lead))
                EXPECT_GE(world - led[plan.lead], 12) << plan.lead->name;
            led[plan.lead] = world;
        }
    }
    EXPECT_EQ(led.size(), AllIdeas().size()) << "each idea leads";
}

TEST_F(LevelMaker, LevelsKeepTheirIdeasWhenTheyAreDrawnAnew) {
    std::map<int, std::string> drawn;
    for (const LevelPlan& plan : PlanJourney("tools/levels", 7, {}, {}))
        if (plan.idea)
            drawn[plan.level] = plan.idea->name;
    for (const LevelPlan& plan : PlanJourney("tools/levels", 8, {}, drawn))
        if (plan.idea)
            ASSERT_EQ(plan.idea->name, drawn[plan.level]) << plan.level;
}

TEST_F(LevelMaker, EachPartOfABoardTakesTurnsWithFewColours) {
    Sketch sketch{Canvas(12)};
    sketch.canvas.ForEach([&](Spot s) {
        if (s.y < 2 || s.y > 4)
            sketch.canvas.Set(s, ANY_COLOR);
        else if (s.x == 4)
            sketch.canvas.Set(s, 1);
    });
    for (int pattern = 0; pattern < 5; ++pattern) {
        Random random(uint64_t(pattern) + 1);
        const Look look{.pattern = Pattern(pattern), .colors = 6, .palette = {1, 2, 3, 4, 5, 6}, .birds = 0};
        const Board board = Dress(sketch, look, random);
        std::set<int> colors;
        board.canvas.ForEach([&](Spot s) {
            if (s.y > 4)
                colors.insert(board.canvas.Get(s));
        });
        EXPECT_LE(colors.size(), 3u);
        const Texture texture = TextureOf(board.canvas);
        EXPECT_GE(texture.AreaSize(), 3);
        EXPECT_LE(texture.AreaSize(), 9);
        EXPECT_LT(texture.Confetti(), 0.05f);
    }
}

} // namespace
} // namespace orbrush::levels
