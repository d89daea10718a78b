#include "engine/base/project_folder.h"
#include "game/board/level_play.h"
#include "game/board/level_player.h"
#include "game/board/view/bubble_board_view.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"
#include "tools/driver/script.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

/// Plays on the playground by scripts, that is, by touches.
class Play : public testing::Test {
protected:
    TemporaryFolder folder;
    LogCatcher log;
    GameSession game{Options()};

    ApplicationOptions Options() {
        ApplicationOptions options;
        options.resources = ProjectFolder() + "/resources";
        options.baked = ProjectFolder() + "/build/baked";
        options.saves = options.secrets = folder.Path();
        options.startsAt = DateTime::Of(2026, 5, 4, 10, 0, 0, DateKind::Utc);
        return options;
    }
    void SetUp() override {
        game.FinishStart();
        App().scenes.Load("Playground");
        Run("wait Shots\nrun 1\n");
    }
    void Run(const std::string& script) {
        folder.Write("script.txt", script);
        PlayScript(game, (folder / "script.txt").string());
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
