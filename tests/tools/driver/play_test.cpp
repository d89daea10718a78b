#include "game/board/level_play.h"
#include "game/board/level_player.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/store/setting.h"
#include "game/level/aim/level_aim.h"
#include "game/level/gameplay_controller.h"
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

/// The line is where he left it, and shots follow it.
TEST_F(ScriptTest, APlayerCanAimInEitherWay) {
    for (const char* aimsByTouch : {"true", "false"}) {
        game.FinishStart();
        ZibSetting::Instance()->userSetting.tapToShoot = std::string(aimsByTouch) == "true";
        Run("level 5\nrun 5\n");
        for (const float angle : {60.0f, 140.0f, 35.0f}) {
            Run("shoot " + std::to_string(angle) + "\n");
            EXPECT_NEAR(GameplayController::Instance()->aim->Angle(), angle, 0.5f) << aimsByTouch;
        }
    }
}

} // namespace
} // namespace orbrush
