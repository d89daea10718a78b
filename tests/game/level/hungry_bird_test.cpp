#include "engine/motion/skeleton/skeleton.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/hungry_bird.h"
#include "game/ui/widgets/anim_name.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

TEST_F(LevelScene, TheMotherBirdCallsAndEatsUntilTheLevelIsLost) {
    using namespace AnimName;
    Start(PLAIN_LEVEL);
    const Ref<HungryBirdAnimation> mother = app->world.Find<HungryBirdAnimation>();
    const auto plays = [&](const std::string& name) {
        return mother->skeletalAnim->CurrentAnimation() == name;
    };
    EXPECT_TRUE(WaitFor([&] { return plays(BirdAnimation::Happy_Rescued); }, 9));
    mother->Eat();
    EXPECT_TRUE(WaitFor([&] { return plays(BirdAnimation::Eat); }, 2));
    EXPECT_TRUE(WaitFor([&] { return !plays(BirdAnimation::Eat); }, 2));

    GameplayAnimReporter::Instance()->Lose();
    StepSeconds(10);
    EXPECT_TRUE(plays(BirdAnimation::Gameover));
    GameplayAnimReporter::Instance()->Continue();
    EXPECT_FALSE(plays(BirdAnimation::Gameover));
}

} // namespace
} // namespace orbrush
