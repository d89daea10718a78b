#include "engine/draw/graphic.h"
#include "engine/motion/skeleton/skeleton.h"
#include "game/ui/story/play_clip.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class StoryTest : public ScreenTest {
protected:
    StoryTest() { TextStrings::Instance(); }
    bool IsShown(Object& story, const char* name) { return story.FindBelow(name)->IsActive(); }
};

TEST_F(StoryTest, TheIntroRunsToItsEnd) {
    Object& clip = *app->templates.Make("story/IntroClip", &canvas);
    const auto animationOf = [&](const char* actor) {
        return clip.FindBelow(actor)->GetBelow<Skeleton>()->CurrentAnimation();
    };
    StepSeconds(1);
    EXPECT_EQ(animationOf("Bear"), "Win");
    EXPECT_FALSE(IsShown(clip, "TrappedAnimals"));
    StepSeconds(8);
    EXPECT_EQ(animationOf("Parrot"), "GameOver_Crying");
    StepSeconds(2);
    EXPECT_EQ(clip.Get<Animator>()->CurrentState(), "BabyCaptured");
    EXPECT_EQ(clip.FindBelow("Bear")->GetBelow<Graphic>()->color.a, 0);
    EXPECT_EQ(clip.FindBelow("BirdRed")->GetBelow<Graphic>()->color.a, 1);
    EXPECT_TRUE(IsShown(clip, "TrappedAnimals"));
    EXPECT_TRUE(log.lines.empty() || log.lines.size() == 1) << log.lines.back(); // only that of the language
}

TEST_F(StoryTest, AComicGivesTimeToLookOrCanBeSkipped) {
    Object& comic = *app->templates.Make("story/Comic", &canvas);
    const auto isInPlace = [&](const std::string& number) {
        return (comic.FindBelow("Panel" + number)->Position() - comic.FindBelow("Place" + number)->Position())
                   .Length() < 0.01f;
    };
    StepSeconds(0.9);
    EXPECT_FALSE(IsShown(comic, "SkipButton"));
    StepSeconds(1.2);
    EXPECT_TRUE(isInPlace("1") && IsShown(comic, "SkipButton"));
    StepSeconds(9);
    EXPECT_FALSE(isInPlace("2"));
    StepSeconds(1.4); // it goes on by itself
    Tap({360, 900});  // while the second still slides
    StepSeconds(10);
    EXPECT_TRUE(isInPlace("2") && isInPlace("3"));
    EXPECT_FALSE(IsShown(comic, "VersusBG")) << "the last one has its full time, too";
    StepSeconds(1.2);
    EXPECT_TRUE(IsShown(comic, "VersusBG"));
    EXPECT_FALSE(IsShown(comic, "SkipButton") || IsShown(comic, "GoToMenuButton"));
    StepSeconds(1.6);
    EXPECT_TRUE(IsShown(comic, "GoToMenuButton"));
}

} // namespace
} // namespace orbrush
