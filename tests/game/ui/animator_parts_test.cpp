#include "game/spare/ui/widgets/animator_parts.h"

#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/particles/particles.h"
#include "game/ui/widgets/anim_ctrl.h"
#include "game/ui/widgets/anim_name.h"
#include "game/ui/widgets/speech_bubble.h"
#include "tests/support/game_fixture.h"

#include <set>

namespace orbrush {
namespace {

class AnimatorPartsTest : public GameTest {
protected:
    Object& object = OpenScene().Add("Somebody");
};

TEST_F(AnimatorPartsTest, PlayersHaveAllTheirAnimations) {
    Skeleton& fox = object.Add<Skeleton>();
    fox.SetFigure("fox");
    using namespace AnimName::PlayerAnimation;
    for (const std::string& name :
         {Entry, Walk, Idle[0], Idle[1], Idle_Tensed, Aim, Happy_Combo, Happy_Bubble_Hit, Happy_Enemy_Hit,
          Happy_Rescued, Win[0], Win[1], PickingUp_Power, PickingUp_Power_Tensed, Sad_BubbleMiss, Continue,
          Gameover, Eat})
        EXPECT_GT(AnimCtrl::GetAnimationDuration(&fox, name), 0) << name;
    EXPECT_EQ(AnimCtrl::GetAnimationDuration(&fox, "none"), 0);
    EXPECT_FALSE(AnimCtrl::IsValidAnimation(nullptr, Entry));
    EXPECT_FALSE(AnimCtrl::IsValidAnimation(&fox, AnimName::MinionAnimation.Die_Ctd));
}

TEST_F(AnimatorPartsTest, SomebodyChangesWhatHeDoes) {
    object.SetActive(false);
    Animator& animator = object.Add<Animator>();
    animator.states = "story_animal";
    object.Add<RandomizeCharacterAnimator>().animations = {"Happy", "Sad"};
    object.SetActive(true);
    std::set<std::string> seen;
    for (int i = 0; i < 30; ++i) {
        StepSeconds(2);
        seen.insert(animator.CurrentState());
    }
    EXPECT_EQ(seen, (std::set<std::string>{"Happy", "Sad"}));
}

TEST_F(AnimatorPartsTest, ADelayedAnimatorStandsStillFirst) {
    Object& hand = object.AddChild("Hand");
    Animator& animator = hand.Add<Animator>();
    object.SetActive(false);
    object.Add<DelayedAnimator>().animators = {&animator, nullptr};
    object.SetActive(true);
    StepSeconds(0.9);
    EXPECT_FALSE(animator.IsEnabled());
    StepSeconds(0.2);
    EXPECT_TRUE(animator.IsEnabled());
}

TEST_F(AnimatorPartsTest, StreamsCrossBroadScreens) {
    Particles& particles = object.Add<Particles>();
    object.SetActive(false);
    StreamController& controller = object.Add<StreamController>();
    controller.maxStartLifeTime = 5;
    controller.minStartLifeTime = 3;
    object.SetActive(true);
    EXPECT_FLOAT_EQ(particles.life.low, 3) << "on a screen of 9:16";
}

TEST_F(AnimatorPartsTest, ASpeechBubbleGoesByItself) {
    object.SetActive(false);
    SpeechBubble& bubble = object.Add<SpeechBubble>();
    bubble.emoteRenderer = &object.Add<SpriteRenderer>();
    bubble.emotesSprites = {app->pictures->Find("icons/heart")};
    bubble.Show();
    StepSeconds(0.5);
    EXPECT_TRUE(object.IsActive() && bubble.emoteRenderer->sprite);
    EXPECT_FLOAT_EQ(object.LocalScale().x, 1);
    StepSeconds(1);
    EXPECT_FALSE(object.IsActive());
}

} // namespace
} // namespace orbrush
