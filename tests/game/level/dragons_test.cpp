#include "engine/motion/skeleton/skeleton.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/dragon_perch.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/level_stage.h"
#include "game/map/level_select_controller.h"
#include "game/progress/stored_grids.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

/// Twenty rows, a colour each, with birds near the top and further down.
std::string HighGrid() {
    std::string grid; // the lowest row comes first
    for (int row = 19; row >= 0; --row)
        for (int half = 0; half < 21; ++half) {
            const int color = row % 5 + 1, isBird = row % 8 == 1 && half == 10;
            const int id = half % 2 == row % 2 ? 0 : isBird ? color * 100 + 1 : color;
            grid += std::to_string(id) + (half < 20 ? "," : "\n");
        }
    return grid;
}

class Dragons : public LevelScene {
protected:
    static constexpr int HIGH_BOARD = 48;

    Dragons() {
        StoredGrids::Keep(HIGH_BOARD, HighGrid());
        StoredGrids::UseDownloadedLevel() = true;
    }
    ~Dragons() override { StoredGrids::UseDownloadedLevel() = false; }

    LevelCharacterManager& Manager() { return *LevelCharacterManager::Instance(); }
    GameplayAnimReporter& News() { return *GameplayAnimReporter::Instance(); }
    DragonItem& Dragon() { return *Manager().selectedDragon; }
    std::string Plays() { return Dragon().spineAnimation->CurrentAnimation(); }
    /// Who is there after the choice: one at most.
    EnemyTheme Pick(int level, bool isSecondAttack = false) {
        GlobalData::Level() = level;
        LevelSelectController::IsSecondWitchAttack() = isSecondAttack;
        Manager().PickDragon();
        Step();
        const auto count = std::ranges::count_if(
            Manager().dragons, [](const Ref<DragonItemSpawner>& each) { return bool(each->item); });
        EXPECT_EQ(count, Manager().selectedDragon ? 1 : 0) << level;
        return Manager().selectedDragon ? Manager().selectedDragon->me : EnemyTheme::None;
    }
    void Enter(int level) {
        Start(level);
        EXPECT_TRUE(WaitFor([&] { return Dragon().HasEntered(); }));
    }
};

TEST_F(Dragons, EachLevelHasItsOwnAndNoOther) {
    Start(PLAIN_LEVEL);
    EXPECT_EQ(Pick(PLAIN_LEVEL), EnemyTheme::None);
    EXPECT_EQ(Pick(48), EnemyTheme::Minion_Second);
    EXPECT_EQ(Pick(100), EnemyTheme::MiniBoss);
    EXPECT_EQ(Pick(100, true), EnemyTheme::Boss);
    Manager().dragons.pop_back();
    EXPECT_NE(Pick(100, true), EnemyTheme::None) << "better another one than nobody";
    EXPECT_TRUE(log.Saw("No dragon is unlocked"));
}

TEST_F(Dragons, TheBoardLeavesRoomForHimAndHeLooksOverTheBarWhileItIsHigh) {
    Enter(HIGH_BOARD);
    const Ref<DragonPerch> perch = app->world.Find<DragonPerch>();
    EXPECT_TRUE(WaitFor([&] { return perch->IsOverEdge(); }));
    BubbleBoard& board = Play().board;
    std::vector<BubbleRef> lower;
    for (const BubbleRef bubble : board.getBubbleList())
        if (board.Get(bubble)._positionY < -3)
            lower.push_back(bubble);
    board.DropBubbles(lower);
    board.needUpdateBullet = true;
    Down(Towards(90));
    Up(Towards(90)); // any turn lets the board come down
    EXPECT_TRUE(WaitFor([&] { return !perch->IsOverEdge(); }));
    StepSeconds(3);
    const float middle = perch->GetObject().Position().y, half = Dragon().height / 2;
    EXPECT_GT(middle - half, board.Position().y) << "the top row is in sight";
    EXPECT_LE(middle + half, LevelStage::TopBarEdge() + 0.01f);
}

TEST_F(Dragons, BirdsStrikeHimInSightThoughTheBoardIsHigh) {
    Enter(HIGH_BOARD);
    const Ref<DragonPerch> perch = app->world.Find<DragonPerch>();
    ASSERT_TRUE(WaitFor([&] { return perch->IsOverEdge(); }));
    BubbleBoard& board = Play().board;
    const std::vector<BubbleRef> bubbles = board.getBubbleList();
    const auto bird = std::ranges::find(bubbles, BubbleSpecialIds::RESCUE_BIRD,
                                        [&](BubbleRef each) { return board.Get(each).special; });
    ASSERT_NE(bird, bubbles.end());
    board.DropBubbles({*bird});
    ASSERT_TRUE(WaitFor([&] { return News().BirdsLanded() == 1; }, 6));
    EXPECT_LT(perch->GetObject().Position().y, LevelStage::TopBarEdge() - 0.25f) << "leans out";
}

TEST_F(Dragons, WhoIsBeatenStaysSoAndGoes) {
    Enter(HIGH_BOARD);
    News().SpecialAnim(SpecialState::BubbleMiss);
    EXPECT_EQ(Plays(), "Bubble_Miss");
    Dragon().BirdLanded(false);
    Step(2);
    EXPECT_EQ(Plays(), "Hit");
    EXPECT_TRUE(WaitFor([&] { return Plays() == "Idle"; }, 3));

    Dragon().BirdLanded(true);
    Step(2);
    Dragon().BirdLanded(false);
    News().Aim();
    News().Normal();
    EXPECT_TRUE(WaitFor([&] { return Dragon().IsGone(); }, 6));
    EXPECT_EQ(Plays(), "Lose");
}

TEST_F(Dragons, AThirdOfTheBirdsBeatsTheFirstOfTwoAndTheOthersTheSecond) {
    Enter(100);
    const int birds = Play().Get().requiredSquirrel, forFirst = (birds + 2) / 3;
    for (int i = 0; i < forFirst; ++i) {
        EXPECT_FALSE(Dragon().IsDead());
        News().BirdLanded();
        StepSeconds(0.1);
    }
    EXPECT_TRUE(Dragon().IsDead());
    StepSeconds(0.7);
    EXPECT_EQ(Dragon().GetObject().LocalPosition().x, 0);
    EXPECT_TRUE(WaitFor([&] { return Dragon().me == EnemyTheme::Boss; }, 4));
    EXPECT_TRUE(WaitFor([&] { return Dragon().HasEntered(); }, 6));
    for (int i = forFirst; i < birds; ++i) {
        EXPECT_FALSE(Dragon().IsDead());
        News().BirdLanded();
        StepSeconds(0.1);
    }
    EXPECT_TRUE(WaitFor([&] { return Dragon().IsGone(); }, 6));
    EXPECT_EQ(Dragon().me, EnemyTheme::Boss) << "nobody follows him";
}

TEST_F(Dragons, WhoAimsEndsTheEntrance) {
    Start(HIGH_BOARD);
    Dragon().spineAnimation->GetObject().SetActive(false); // once more, as the second of two comes
    Dragon().GameStarting();
    StepSeconds(1);
    Dragon().EndEntrance();
    EXPECT_FALSE(Dragon().HasEntered()) << "he can't be seen yet";
    StepSeconds(0.7);
    Down(Towards(90));
    Step();
    EXPECT_TRUE(Dragon().HasEntered());
    StepSeconds(0.3);
    EXPECT_TRUE(app->world.Find<DragonPerch>()->IsOverEdge());
}

TEST_F(Dragons, WithoutBirdsTheWonLevelBeatsHim) {
    GlobalData::LoadLevelData();
    int level = PLAIN_LEVEL;
    while (GlobalData::GetLevelConfig(level)->SquirrelBirds > 0)
        ++level;
    Start(level);
    Pick(48);
    ASSERT_EQ(Play().Get().requiredSquirrel, 0);
    News().Win();
    StepSeconds(0.1);
    EXPECT_TRUE(Dragon().IsDead());
}

} // namespace
} // namespace orbrush
