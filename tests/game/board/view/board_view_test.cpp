/*
 * Plays levels frame by frame and checks what the view makes of them: when events are seen, what
 * sounds, and where bubbles and effects appear. LevelPlay decides by the rules, BubbleBoardView
 * passes on the events as it shows them, and the fixture notes them in seen with the game time.
 * Start gives the view a play, and Rest runs frames until the view has caught up. A test that must
 * look in between uses Fire and Frame, as Shoot already rests.
 */
#include "engine/base/project_folder.h"
#include "engine/motion/particles/particles.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_holder.h"
#include "game/board/view/bubble_pfx_spawner.h"
#include "game/core/audio_source.h"
#include "game/core/store/setting.h"
#include "game/progress/level_files.h"
#include "tests/game/board/test_level.h"
#include "tests/support/game_fixture.h"

#include <map>
#include <set>

namespace orbrush {
namespace {

/// A level that is played frame by frame, as the game plays it, and what the player sees of it.
class BoardViewTest : public GameTest {
protected:
    Scene& scene = OpenScene();
    Object& sounds = *app->templates.Make("start/Sounds");
    Object& holder = *app->templates.Make("start/Bubbles");
    BubbleBoardView& view = *app->templates.Make("board/BubbleBoard")->Get<BubbleBoardView>();
    std::vector<std::pair<BoardEvent, double>> seen; // with the time
    std::unique_ptr<LevelPlay> play;

    BoardViewTest() {
        view.Seen.Add([this](const BoardEvent& event) { seen.emplace_back(event, app->clock.gameTime); });
    }
    // The view lets go of the play before the members, and the play with them, are destroyed.
    ~BoardViewTest() override { view.Leave(); }

    // The view leaves the old play before that one is replaced. What the opening showed is cleared
    // at the end, so a test sees only what follows its own shot.
    void Start(LevelPlay level) {
        view.Leave();
        play = std::make_unique<LevelPlay>(std::move(level));
        view.Show(*play);
        Rest();
        seen.clear();
    }
    void Frame() {
        play->Frame();
        Step();
    }
    void Rest() {
        for (int frame = 0; frame < 1200 && !view.IsResting(); ++frame)
            Frame();
        ASSERT_TRUE(view.IsResting());
    }
    /// By the angle that leads into a cell.
    void Shoot(Cell cell, int id) {
        Fire(cell, id);
        Rest();
    }
    // Takes the first angle, in quarter degrees, that lands in the cell. The bubble is only set
    // off, not waited for, so a test can watch what follows.
    void Fire(Cell cell, int id) {
        play->board.SetBubbleColor(play->LoadedBubble(), id);
        for (float angle = 32; angle <= 148; angle += 0.25f)
            if (const auto landing = play->PredictLanding(angle); landing.lands && landing.cell == cell) {
                play->ShootBubble(angle);
                return;
            }
        FAIL() << "no way leads there";
    }
    std::vector<std::pair<BoardEvent, double>> Seen(BoardEvent::Kind kind) const {
        auto some = seen;
        std::erase_if(some, [kind](auto& each) { return each.first.kind != kind; });
        return some;
    }
    // The points of all shown events must add up to the score the rules have given; an event lost
    // or shown twice would break that.
    int PointsSeen() const {
        int points = 0;
        for (auto& [event, time] : seen)
            points += event.points;
        return points;
    }
};

TEST_F(BoardViewTest, AGroupBurstsOutwardsAndOnlyThenTheRestFalls) {
    TestLevel level({"..11111...", "....2......", "....3.....", "...3.3....."});
    Start(level.Play());
    // The shot lands at the left end of the five 1s, so the distance from it grows with x and the
    // six pop from left to right.
    Shoot({1, 0}, 1);
    const auto pops = Seen(BoardEvent::Popped), falls = Seen(BoardEvent::Fell);
    ASSERT_EQ(pops.size(), 6u);
    const float from = play->board.WorldPosition({1, 0}).x;
    for (size_t i = 1; i < pops.size(); ++i) {
        EXPECT_GT(pops[i].first.position.x - from, pops[i - 1].first.position.x - from);
        EXPECT_NEAR(pops[i].second - pops[i - 1].second, 0.05, 0.018) << "a cell further, a moment later";
    }
    ASSERT_EQ(falls.size(), 4u);
    for (auto& [event, time] : falls)
        EXPECT_GE(time, pops.back().second);
    EXPECT_EQ(PointsSeen(), play->Get().currentScore);
    // The text after the check is evaluated only when it fails, so an empty log is not indexed.
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
}

TEST_F(BoardViewTest, AVictoryLetsAGreatFallPassButNotAFewBubbles) {
    const std::vector<std::string> few{"..11111...", "....2......"},
        many{"..11111...", "....2323...", "....3232..", "....2323...", "....3232.."};
    // One bubble falls in the first level and 16 in the second. From the last of them to the
    // victory passes next to nothing in the one, and 0.5 to 0.8 seconds in the other.
    for (const auto& [rows, shortest, longest] : {std::tuple{few, 0.0, 0.02}, {many, 0.5, 0.8}}) {
        TestLevel level(rows);
        Start(level.Play());
        Shoot({1, 0}, 1);
        const auto falls = Seen(BoardEvent::Fell), victory = Seen(BoardEvent::Victory);
        ASSERT_EQ(victory.size(), 1u);
        ASSERT_FALSE(falls.empty());
        const double wait = victory[0].second - falls.back().second;
        EXPECT_GE(wait, shortest);
        EXPECT_LE(wait, longest);
    }
}

TEST_F(BoardViewTest, ABirdLeavesItsBubbleWhenThatLetsGo) {
    TestLevel level({"B.11111...", "....2......", "....B....."}, {{'B', 201}});
    Start(level.Play());
    Shoot({1, 0}, 1);
    const auto falls = Seen(BoardEvent::Fell), freed = Seen(BoardEvent::BirdFreed);
    // The 2 and the bird below it fall. The bird at {0, 0} hangs from the top and stays, so only
    // one is freed.
    ASSERT_EQ(falls.size(), 2u);
    ASSERT_EQ(freed.size(), 1u);
    // Exactly equal, because both events carry the clock of the same frame.
    EXPECT_EQ(freed[0].second, falls[0].second);
}

TEST_F(BoardViewTest, BirdsThatAreFreedTogetherSingInTurnAndEachHigher) {
    TestLevel level({"B.11111...", "...BBB....."}, {{'B', 201}});
    ZibSetting::Instance(); // without it nothing sounds
    Start(level.Play());
    std::map<long, float> songs; // by their first frame
    std::set<float> heard;
    Fire({1, 0}, 1);
    for (int frame = 0; frame < 300; ++frame) {
        Frame();
        // A pitch is noted only when it is first heard. Two birds starting in one frame would
        // overwrite each other, and two with one pitch would count once, so three songs mean that
        // both differ.
        for (const auto& source : sounds.GetAllBelow<ZibAudioSource>())
            if (source->IsPlaying() && source->Clip()->Name().ends_with("plusOneBubbleSound") &&
                heard.insert(source->Pitch()).second)
                songs[frame] = source->Pitch();
    }
    ASSERT_EQ(songs.size(), 3u) << "one bird, one moment, one pitch";
    for (auto now = songs.begin(), next = std::next(now); next != songs.end(); now = next++) {
        EXPECT_GT(next->second, now->second);
        EXPECT_GE(next->first - now->first, 6);
    }
}

TEST_F(BoardViewTest, BubblesThatFallTogetherSoundApart) {
    TestLevel level({"..11111...", "....2......", "....3.....", "...3.3....."});
    ZibSetting::Instance(); // without it nothing sounds
    Start(level.Play());
    Fire({1, 0}, 1);
    std::set<float> pitches;
    for (int frame = 0; frame < 300; ++frame) {
        Frame();
        for (const auto& source : sounds.GetAllBelow<ZibAudioSource>())
            if (source->IsPlaying() && source->Clip()->Name().ends_with("board/fall"))
                pitches.insert(source->Pitch());
    }
    EXPECT_EQ(Seen(BoardEvent::Fell).size(), 4u);
    EXPECT_EQ(pitches.size(), 4u);
}

TEST_F(BoardViewTest, ExplosionsSetOffEachOtherOneByOne) {
    TestLevel level({"2323232323", "b....3.3..b", "..........", "..........."}, {{'b', BubbleIds::BOMB}});
    // Replaces the drawn row: bombs, id 20, at x 0, 2, 4, 6 and 8, with 3s between them and a 2 at
    // the end. The grid has to be loaded again before Play uses it.
    level.rows[1] = {20, 3, 20, 3, 20, 3, 20, 3, 20, 3, 2};
    level.mapData.LoadData(WriteGrid(level.rows), "bombs");
    Start(level.Play());
    Shoot({0, -2}, 4);
    const auto blasts = Seen(BoardEvent::BombStarted);
    ASSERT_GE(blasts.size(), 5u);
    for (size_t i = 1; i < blasts.size(); ++i)
        EXPECT_GT(blasts[i].second, blasts[i - 1].second) << "each is seen on its own";
}

TEST_F(BoardViewTest, NothingIsCarriedDownWhileItBurns) {
    // One full row and a rope of twelve single bubbles below it, into which the fireball is shot
    // straight up.
    std::vector<std::string> rope{"1111111111"};
    for (int row = 1; row < 13; ++row)
        rope.push_back(row % 2 ? ".....2....." : ".....2....");
    TestLevel level(rope);
    Start(level.Play());
    const float before = play->board.Position().y;
    play->board.SetBubbleColor(play->LoadedBubble(), BubbleIds::FIREBALL);
    play->ShootBubble(90);
    const auto hasBurnt = [&] {
        return std::ranges::any_of(seen, [](auto& each) {
            return each.first.kind == BoardEvent::Popped && !each.first.isHidden && each.first.delay > 1;
        });
    };
    for (int frame = 0; frame < 600 && !hasBurnt(); ++frame)
        Frame();
    ASSERT_TRUE(hasBurnt());
    // Two row pitches are allowed while it burns; after Rest the board has to be more than four
    // lower.
    EXPECT_NEAR(play->board.Position().y, before, 2 * ROW_PITCH);
    Rest();
    EXPECT_LT(play->board.Position().y, before - 4 * ROW_PITCH) << "the board follows when it is over";
}

TEST_F(BoardViewTest, ShowsRealLevelsToTheirEnd) {
    const LevelFiles files(ProjectFolder() + "/resources");
    PointRules points;
    ASSERT_TRUE(files.ReadPointRules(points));
    Random random(5);
    for (int number : {5, 12, 21, 35, 41, 90, 151}) {
        MapData mapData;
        ASSERT_TRUE(files.ReadGrid(number, mapData));
        LevelPlay::Setup setup;
        setup.level = number;
        setup.balls = 12;
        setup.mapData = &mapData;
        setup.pointRules = &points;
        setup.seed = uint64_t(number);
        Start(LevelPlay(setup));
        while (play->CanShoot()) {
            constexpr int BOOSTERS[] = {14, 19, 20, 21, 23, 24};
            // About one shot in three becomes a booster. There are six entries, so the index
            // relies on Range leaving out its upper bound.
            if (random.Range(0, 3) == 0)
                play->ConvertToBoostBubble(BOOSTERS[random.Range(0, 6)]);
            play->ShootBubble(random.Range(32.0f, 148.0f));
            Rest(); // or the test ends here
            // The assertion in Rest returns only from Rest; without this check the loop would go
            // on with a view that never came to rest.
            if (HasFatalFailure())
                return;
        }
        EXPECT_EQ(PointsSeen(), play->Get().currentScore) << "level " << number;
        for (BubbleRef bubble : play->board.getBubbleList()) {
            const Vec2 gap = view.PositionOf(bubble) - play->board.PositionOf(bubble);
            EXPECT_LT(gap.Length(), 0.01f) << "what is seen is what is there";
        }
    }
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
}

TEST_F(BoardViewTest, EveryBubbleHasALookOfItsOwn) {
    std::vector<int> ids = {13, 14, 15, 16, 17, 19, 20, 21, 22, 23, 24, 27, 35, 4100, 4101, 4103};
    for (int color = 1; color <= 6; ++color) {
        ids.push_back(color);
        ids.push_back(3000 + color);
        // An id is colour times 100 plus content. Contents 31 to 36 name a second colour, and one
        // equal to the first is left out: 131 is skipped, while 132 and 231 must differ in look.
        for (int content : {1, 2, 3, 4, 5, 6, 7, 12, 25, 31, 32, 33, 34, 35, 36})
            if (content != 30 + color)
                ids.push_back(100 * color + content);
    }
    std::map<std::string, int> looks;
    for (int id : ids) {
        const BubbleLook& look = BubbleHolder::Instance()->LookOf(id);
        const std::string all = look.frames[0]->name + "+" + (look.item ? look.item->name : "") + "+" +
                                (look.over ? look.over->name : "");
        // The key joins the names of first frame, item and cover. emplace fails when another id
        // already has that key, and looks[all] then names it.
        EXPECT_TRUE(looks.emplace(all, id).second) << id << " looks like " << looks[all] << ": " << all;
    }
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];

    Bubble frozen;
    // 204 is a 2 under frost. With isFreezed off it has to get the very same look object as a
    // plain 2, hence the comparison of addresses.
    frozen.SetBubbleColor(204);
    frozen.isFreezed = false;
    EXPECT_EQ(&BubbleHolder::Instance()->LookOf(frozen), &BubbleHolder::Instance()->LookOf(2))
        << "one that has thawed is plain";
}

TEST_F(BoardViewTest, BurstsAreUsedAgainAndABlastCoversThoseNearIt) {
    BubblePfxSpawner& spawner = *BubblePfxSpawner::Instance();
    Step();
    for (int i = 0; i < 20; ++i)
        spawner.SpawnColoredParticleEffect(i % 7, {0, 0});
    const auto bursts = [&] { return app->world.FindAll<Particles>(true).size(); };
    // Twenty bursts at once set the number; two seconds later they are over, and twenty more must
    // not raise it.
    const size_t first = bursts();
    StepSeconds(2);
    for (int i = 0; i < 20; ++i)
        spawner.SpawnColoredParticleEffect(i % 7, {0, 0});
    EXPECT_EQ(bursts(), first);

    // Just after a blast at the origin no burst appears 0.5 away from it, while one at a distance
    // of 2 does. After 0.55 seconds the near one is shown again.
    spawner.SpawnBombParticleEffect({0, 0});
    EXPECT_FALSE(spawner.SpawnColoredParticleEffect(0, {0.5f, 0}));
    EXPECT_TRUE(spawner.SpawnColoredParticleEffect(0, {2, 0}));
    StepSeconds(0.55);
    EXPECT_TRUE(spawner.SpawnColoredParticleEffect(0, {0.5f, 0}));
}

TEST_F(BoardViewTest, TheDotsLeadOffTheWallToTheBubbleInTheirWay) {
    TestLevel level({"1111111111", "11111111111"});
    Start(level.Play());
    ArrowController& arrow = scene.Add("Arrow").Add<ArrowController>();
    arrow.ShowAim(*play, 40);
    Step(2);
    ASSERT_GT(arrow.Dots().size(), 10u);
    bool wentRight = false, cameBack = false;
    for (size_t i = 1; i < arrow.Dots().size(); ++i) {
        const Vec2 way = arrow.Dots()[i] - arrow.Dots()[i - 1];
        EXPECT_GT(way.y, 0);
        EXPECT_LE(arrow.Dots()[i].x, 2.22f - BUBBLE_HALF + 0.001f);
        wentRight |= way.x > 0;
        // Counts only after a step to the right, so a path that starts leftwards does not pass for
        // one off the wall.
        cameBack |= wentRight && way.x < 0;
    }
    EXPECT_TRUE(cameBack);
    const float end = arrow.Dots().back().y, board = play->board.WorldPosition({0, -1}).y;
    EXPECT_NEAR(end, board, 0.45f);
    arrow.HideAim();
    Step();
    EXPECT_TRUE(arrow.Dots().empty());
}

TEST(ShownBubble, ComesToRestHoweverFastTheGameRuns) {
    for (const int speed : {1, 4, 99}) {
        ShownBubble bubble;
        bubble.Kick({2, 0});
        // At speed 99 one call covers 99 clock steps. Such long steps must not make the shift
        // overshoot and grow: 60 calls have to bring it from rest after the kick to below 0.001.
        for (int step = 0; step < 60; ++step)
            bubble.Settle(float(speed * Clock::STEP));
        EXPECT_LT(bubble.shift.Length(), 0.001f) << speed;
    }
}

} // namespace
} // namespace orbrush
