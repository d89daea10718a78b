#include "game/board/level_play.h"
#include "game/board/level_player.h"
#include "game/board/view/bubble_board_view.h"
#include "tests/tools/driver/script_fixture.h"

namespace orbrush {
namespace {

/// Plays on the playground by scripts, that is, by touches.
class Play : public ScriptTest {
protected:
    void SetUp() override {
        game.FinishStart();
        App().scenes.Load("Playground");
        Run("wait Shots\nrun 1\n");
    }
    const LevelPlay& Level() { return App().world.Find<BubbleBoardView>()->Play(); }
};

TEST_F(Play, ABotWinsTheFirstLevelsThroughTouchesAlone) {
    LevelPlayer bot(PlayerSkill::GOOD, 4);
    for (int level = 1; level <= 3; ++level) {
        while (!Level().Get().gameEnded) {
            const LevelPlayer::Choice choice = bot.ChooseShot(Level());
            if (choice.swap)
                Run("touch 0.68 0.13\nrun 0.6\n");
            Run("shoot " + std::to_string(choice.angle) + "\n");
        }
        EXPECT_TRUE(Level().Get().levelCleared) << "level " << level;
        EXPECT_THROW(Run("shoot 90\n"), ScriptFailure) << "it is over";
        Run("tap NextButton\nrun 1\n");
    }
}

TEST_F(Play, ATouchSwapsTheBubblesOfTheCannon) {
    const BubbleRef loaded = Level().LoadedBubble(), waiting = Level().WaitingBubble();
    Run("touch 0.68 0.13\nrun 0.6\n");
    EXPECT_EQ(Level().LoadedBubble(), waiting);
    EXPECT_EQ(Level().WaitingBubble(), loaded);
}

} // namespace
} // namespace orbrush
