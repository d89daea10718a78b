/*
 * Controls when and how animators, skeletons and particles play, mostly in response to their
 * object being shown or hidden. Random states and delayed starts run on tweens that are cancelled
 * when the object is disabled. The skeleton waits for a callback from its pop-up, and the
 * particles get their lifetime once, at creation, from the shape of the screen.
 */
#include "game/spare/ui/widgets/animator_parts.h"

#include "engine/motion/particles/particles.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {

const ComponentName<RandomizeCharacterAnimator> RANDOMIZE("RandomizeCharacterAnimator");
const ComponentName<DelayedAnimator> DELAYED_ANIMATOR("DelayedAnimator");
const ComponentName<DisableAnimator> DISABLE_ANIMATOR("DisableAnimator");
const ComponentName<CallUnityActions> CALL_ACTIONS("CallUnityActions");
const ComponentName<TweenSpineController> TWEEN_SPINE_CONTROLLER("TweenSpineController");
const ComponentName<StreamController> STREAM_CONTROLLER("StreamController");

} // namespace

void RandomizeCharacterAnimator::Describe(Members& m) {
    Component::Describe(m);
    m.Add("animations", &RandomizeCharacterAnimator::animations);
}

void RandomizeCharacterAnimator::RandomizeAnim() {
    // Cancelling the waiting call first keeps to a single chain, however this was reached.
    randomizeTween.Cancel();
    // Without an animator nothing plays, but the next call is still planned, so one that is added
    // later gets picked up.
    if (Ref<Animator> animator = GetObject().Get<Animator>())
        animator->Play(ZibRandom::pickRandom(animations));
    // Each call plans the next one, 2 to 4 seconds later. The handle is kept so that OnDisabled
    // can break the chain.
    randomizeTween = Tween(this).After(App().random.Range(2.0f, 4.0f), [this] { RandomizeAnim(); });
    randomizeTween.SetRealTime();
}

void DelayedAnimator::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, DelayedAnimator, animators, delay);
}

void DelayedAnimator::OnEnabled() {
    // Animators that the template left enabled must be stopped as well, or they would not wait for
    // the delay.
    Deactivate();
    Tween(this).After(delay, [this] { Activate(); });
}

void DelayedAnimator::OnDisabled() {
    // Without this, an activation still waiting could switch the animators on again after they
    // were stopped below.
    App().tweens.Cancel(GetObject());
    Deactivate();
}

void DelayedAnimator::Deactivate() {
    for (const Ref<Animator>& animator : animators)
        if (animator)
            animator->SetEnabled(false);
}

void DelayedAnimator::Activate() {
    for (const Ref<Animator>& animator : animators)
        if (animator) {
            animator->SetEnabled(true);
            animator->Rebind();
        }
}

void DisableAnimator::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("disableAnimator", &DisableAnimator::disableAnimator);
    m.Operation("Suicide", &DisableAnimator::Suicide);
    m.Operation("SuicideRandom", &DisableAnimator::SuicideRandom);
}

void DisableAnimator::disableAnimator() {
    if (Ref<Animator> animator = GetObject().Get<Animator>())
        animator->SetEnabled(false);
}

void DisableAnimator::Suicide() {
    GetObject().Destroy(0.1f);
}

void DisableAnimator::SuicideRandom() {
    // The delay is drawn anew for each call, so objects told to end at the same moment disappear
    // one by one.
    GetObject().Destroy(App().random.Range(0.1f, 0.9f));
}

void CallUnityActions::Describe(Members& m) {
    Component::Describe(m);
    m.Add("eventList", &CallUnityActions::eventList);
}

void TweenSpineController::Describe(Members& m) {
    Component::Describe(m);
    // OnEnabled uses both without a check, so a template has to set them.
    ORBRUSH_REQUIRED(m, TweenSpineController, tweenMe, skeleton);
    m.Add("animName", &TweenSpineController::animName);
}

void TweenSpineController::OnEnabled() {
    tweenMe->Show([self = Ref<TweenSpineController>(this)] {
        // The component may be destroyed before the pop-up has finished showing. The callback
        // therefore holds a reference that it can test, not a bare pointer.
        if (!self)
            return;
        self->skeleton->Rebuild();
        self->skeleton->Play(self->animName, true);
    });
}

void StreamController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, StreamController, maxStartLifeTime, minStartLifeTime);
}

void StreamController::OnCreated() {
    // A value of 0 gives the longest life and 1 the shortest: with lives of 8 and 4, a value of
    // 0.25 gives 7. The clamp keeps the result between the two settings on every screen.
    const float narrowness = std::clamp(ZibUILib::GetMyLerpResolution(), 0.0f, 1.0f);
    if (Ref<Particles> particles = GetObject().Get<Particles>())
        particles->life = Range{Lerp(maxStartLifeTime, minStartLifeTime, narrowness)};
}

} // namespace orbrush
