#include "engine/motion/animator/animator.h"
#include "game/spare/level/baby_bird_movement_controller.h"
#include "game/spare/level/cage_birds.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

TEST_F(LevelScene, ABirdWandersInItsBoxUntilTheLevelEnds) {
    Start(PLAIN_LEVEL);
    const Ref<Object> body = app->templates.Make("gallery_parts/Wanderer");
    BabyBirdMovementController& bird = *body->GetBelow<BabyBirdMovementController>();
    Step();
    bird.Initialize();
    ASSERT_TRUE(WaitFor([&] { return body->LocalPosition().x != 0; })) << "walks at some time";
    StepSeconds(20);
    EXPECT_LE(std::abs(body->LocalPosition().x), bird.maxX);
    bird.ChangeState(RescueBirdStates::Happy);
    Level().gameEnded = true;
    bird.ChangeState(RescueBirdStates::Move);
    EXPECT_EQ(bird.currentState, RescueBirdStates::Happy);
}

TEST_F(LevelScene, ACagedBirdHasTheColourOfItsBubbleOrAHelmet) {
    OpenScene();
    const Ref<Object> cage = app->templates.Make("gallery_parts/CageBird");
    CageBirdStyleController& bird = *cage->Get<CageBirdStyleController>();
    for (const auto& [level, look] : {std::pair(1, "green"), {48, "fighter"}}) {
        GlobalData::Level() = level;
        bird.InitializedCageBird(3);
        StepSeconds(0.1);
        EXPECT_EQ(bird.animController->CurrentState(), look);
        StepSeconds(3.1);
        EXPECT_TRUE(bird.animController->IsEnabled()) << "they all move in the end";
    }
}

} // namespace
} // namespace orbrush
