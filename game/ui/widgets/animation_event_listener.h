#pragma once

#include "engine/object/component.h"
#include "engine/object/event.h"

namespace orbrush {

/// Passes on what happens in an animation.
class AnimationEventListener : public Component {
public:
    Event<int> onAnimationEvent;
    void AnimationEvent(int id) { onAnimationEvent(id); }
    void playTransitionSound();
    static void Describe(Members& members);
};

} // namespace orbrush
