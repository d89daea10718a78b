/*
 * Registers the listener's event and its two operations by name, and plays the transition sound
 * itself.
 */
#include "game/ui/widgets/animation_event_listener.h"

#include "engine/object/component_type.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<AnimationEventListener> ANIMATION_EVENT_LISTENER("AnimationEventListener");

} // namespace

void AnimationEventListener::Describe(Members& m) {
    Component::Describe(m);
    m.Add("onAnimationEvent", &AnimationEventListener::onAnimationEvent);
    m.Operation("AnimationEvent", &AnimationEventListener::AnimationEvent);
    m.Operation("playTransitionSound", &AnimationEventListener::playTransitionSound);
}

// The BaseManager must exist by now, as it is used at once; the sound is taken from its sfxUI set.
void AnimationEventListener::playTransitionSound() {
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->CreatePlayAudioObject(sounds->sfxUI.transition, 0.3f);
}

} // namespace orbrush
