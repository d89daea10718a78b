#pragma once

#include "engine/motion/animator/animator.h"
#include "engine/motion/tween.h"
#include "engine/object/event.h"

#include <string>
#include <vector>

/// What templates put beside an `Animator` or a `Skeleton`.
namespace orbrush {

class Skeleton;
class TweenMe;

/// Plays another state every few seconds. One that is listed twice comes twice as often.
class RandomizeCharacterAnimator : public Component {
public:
    std::vector<std::string> animations{"Walk", "Win", "Normal", "Normal"};
    void OnEnabled() override { RandomizeAnim(); }
    void OnDisabled() override { randomizeTween.Cancel(); }
    static void Describe(Members& members);

private:
    void RandomizeAnim();
    TweenHandle randomizeTween;
};

/// Lets animators begin a while after they are shown.
class DelayedAnimator : public Component {
public:
    std::vector<Ref<Animator>> animators;
    float delay = 1;
    void Activate();
    void Deactivate();
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);
};

/// Calls for the end of an animation.
class DisableAnimator : public Component {
public:
    void disableAnimator();
    void Suicide();
    void SuicideRandom(); // where many end together
    static void Describe(Members& members);
};

/// Calls all that is listed whenever it is shown.
class CallUnityActions : public Component {
public:
    Event<> eventList;
    void OnEnabled() override { eventList(); }
    static void Describe(Members& members);
};

/// Lets a character move once it has come on screen.
class TweenSpineController : public Component {
public:
    Ref<TweenMe> tweenMe;
    Ref<Skeleton> skeleton;
    std::string animName;
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// Particles that live longer on broad screens, so that they cross them.
class StreamController : public Component {
public:
    float maxStartLifeTime = 0, minStartLifeTime = 0; // on a tablet, on a phone
    void OnCreated() override;
    static void Describe(Members& members);
};

} // namespace orbrush
