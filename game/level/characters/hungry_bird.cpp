/*
 * Chooses which animation the bird plays, steered by two flags. A single animation makes her busy
 * until the skeleton reports its end, which leads back to Rest and a new wait; the end of a game
 * makes her final, and then neither the wait nor that report changes anything.
 */
#include "game/level/characters/hungry_bird.h"

#include "engine/app/application.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/ui/widgets/anim_name.h"

namespace orbrush {

using namespace AnimName;

static const ComponentName<HungryBirdAnimation> HUNGRY_BIRD_ANIMATION("HungryBirdAnimation");

void HungryBirdAnimation::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, HungryBirdAnimation, skeletalAnim, FeedingPoint);
    m.Operation("Eat", &HungryBirdAnimation::Eat);
}

void HungryBirdAnimation::OnCreated() {
    skeletalAnim->Completed.Add(this, &HungryBirdAnimation::AnimationCompleted);
    GameplayAnimReporter::Instance()->Add(this);
}

void HungryBirdAnimation::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

void HungryBirdAnimation::Play(const std::string& animation, bool loop) {
    // A loop leaves her free to be interrupted; anything else blocks OnStep and Normal until
    // AnimationCompleted.
    isBusy = !loop;
    skeletalAnim->Play(animation, loop);
}

void HungryBirdAnimation::Rest() {
    idleCounter = 0;
    idleDuration = App().random.Range(5.0f, 8.0f);
    Play(BirdAnimation::Idle[App().random.Range(0, 2)], true);
}

void HungryBirdAnimation::OnStep() {
    if (isFinal || isBusy)
        return;
    idleCounter += App().clock.GameStep();
    // This makes her busy, so the count stands still until Rest sets it to 0 and draws another 5
    // to 8 seconds.
    if (idleCounter > idleDuration)
        Play(BirdAnimation::Happy_Rescued, false); // look at me!
}

void HungryBirdAnimation::AnimationCompleted(const std::string&) {
    // During a loop isBusy is false, so its reports don't restart the idle time.
    if (isBusy && !isFinal)
        Rest();
}

void HungryBirdAnimation::Eat() {
    Delay(1, [this] { Play(BirdAnimation::Eat, false); });
}

void HungryBirdAnimation::Normal() {
    if (!isFinal && !isBusy)
        Rest();
}

void HungryBirdAnimation::EndOfGame() {
    isFinal = true;
    Play(BirdAnimation::Gameover, true);
}

void HungryBirdAnimation::Lose() {
    EndOfGame();
}

void HungryBirdAnimation::Continue() {
    // Must be cleared, or OnStep would never count again after Rest.
    isFinal = false;
    Rest();
}

void HungryBirdAnimation::Win() {
    isFinal = true;
    Play(BirdAnimation::Win, true);
}

} // namespace orbrush
