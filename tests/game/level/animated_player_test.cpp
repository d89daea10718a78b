#include "engine/motion/animator/animator.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/spare/level/player_animation_handler.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

TEST_F(LevelScene, AnAnimatedPlayerActsWithTheLevelAndLeavesInTheEnd) {
    Start(PLAIN_LEVEL);
    GameplayAnimReporter& news = *GameplayAnimReporter::Instance();
    const Ref<PlayerAnimationHandler> player =
        app->templates.Make("creatures/AnimatedPlayer")->Get<PlayerAnimationHandler>();
    Step(2);
    const auto state = [&] {
        Step(2);
        return player->playerAnimator->CurrentState();
    };
    const auto x = [&] { return player->character->LocalPosition().x; };
    EXPECT_FLOAT_EQ(x(), -2.76f);
    news.GameStarting();
    EXPECT_EQ(state(), "Entry");
    StepSeconds(1.2);
    EXPECT_NEAR(x(), 0, 0.01f);

    news.Aim();
    EXPECT_EQ(state(), "Aim");
    news.Normal();
    EXPECT_EQ(state(), "Idle");
    news.SpecialAnim(SpecialState::Combo);
    EXPECT_EQ(state(), "Combo");
    news.Normal();
    EXPECT_EQ(state(), "Combo") << "only who aims is called back";
    EXPECT_TRUE(WaitFor([&] { return state() == "IdleAction1"; }, 25)) << "grows bored";

    news.Lose();
    EXPECT_EQ(state(), "Continue");
    StepSeconds(25);
    EXPECT_EQ(state(), "Continue");
    news.WinOver();
    StepSeconds(2.6);
    EXPECT_NEAR(x(), -3.4f, 0.01f);
}

} // namespace
} // namespace orbrush
