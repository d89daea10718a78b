#include "game/ui/story/play_clip.h"

#include "engine/base/log.h"
#include "engine/draw/graphic.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<PlayClip> PLAY_CLIP("PlayClip");
} // namespace

void PlayClip::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PlayClip, wizard, dragon, bear, parrot, monkey, birdBlue, birdRed, trappedAnimals);
    m.Operation("AnimStart", &PlayClip::AnimStart);
    m.Operation("DragonAppear", &PlayClip::DragonAppear);
    m.Operation("DragonReached", &PlayClip::DragonReached);
    m.Operation("ActivateSmoke", &PlayClip::ActivateSmoke);
    m.Operation("BabyCaptured", &PlayClip::BabyCaptured);
}

void PlayClip::OnCreated() {
    myAnim = GetObject().Get<Animator>();
    trappedAnimals->SetActive(false);
}

void PlayClip::Later(float seconds, const Ref<Animator>& actor, const char* state) {
    Delay(seconds, [actor, state] { actor->Play(state); });
}

void PlayClip::AnimStart() {
    LogInfo("---- anim Start ----");
    myAnim->Play("BabyBirdsHappy");
    bear->Play("Happy");
    monkey->Play("Happy");
    parrot->Play("Idle");
    birdBlue->Play("Fly_Down");
    birdRed->Play("Fly_Down");
}

void PlayClip::DragonAppear() {
    LogInfo("----  DragonAppear ----");
    myAnim->Play("DragonAppear");
    wizard->Play("Entry");
    dragon->Play("Idle");
    for (const Ref<Animator>& each : {bear, monkey, parrot})
        Later(0.5f, each, "Idle");
}

void PlayClip::DragonReached() {
    LogInfo("----  DragonReached ----");
    myAnim->Play("DragonReached");
    wizard->Play("Idle");
    monkey->Play("Sad");
    Later(0.5f, bear, "Sad");
    Later(1, parrot, "Sad");
    Later(1.5f, wizard, "Happy");
    Later(1.5f, dragon, "Happy");
}

void PlayClip::ActivateSmoke() {
    LogInfo("----  ActivateSmoke ----");
    for (const Ref<Animator>& each : {bear, parrot, monkey, birdBlue})
        AlphaAll(each->GetObject(), 1, 0, 1);
    AlphaAll(birdRed->GetObject(), 1, 0.5f, 0.5f);
    AlphaAll(birdRed->GetObject(), 0.5f, 1, 0.5f, 0.5f);
    AlphaAll(*trappedAnimals, 0, 1, 0.5f, 0.95f);
}

void PlayClip::BabyCaptured() {
    LogInfo("----  BabyCaptured ----");
    myAnim->Play("BabyCaptured");
}

void PlayClip::AlphaAll(Object& parent, float from, float to, float t, float delay) {
    Tween(this)
        .Value(from, to, t,
               [all = parent.GetAllBelow<Graphic>(true)](float alpha) {
                   for (const Ref<Graphic>& each : all)
                       if (each)
                           each->color = WHITE.WithAlpha(alpha);
               })
        .SetDelay(delay);
}

} // namespace orbrush
