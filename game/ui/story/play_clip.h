#pragma once

#include "engine/motion/animator/animator.h"
#include "engine/object/object.h"

namespace orbrush {

/// The story of how the game begins. Its own animator tells the time and calls what follows; here the cast
/// reacts.
class PlayClip : public Component {
public:
    Ref<Animator> wizard, dragon;       // who arrive
    Ref<Animator> bear, parrot, monkey; // who look on
    Ref<Animator> birdBlue, birdRed;
    Ref<Object> trappedAnimals;

    void AnimStart();
    void DragonAppear();
    void DragonReached();
    void ActivateSmoke();
    void BabyCaptured();
    /// Fades all that can be seen of an object, after a delay.
    void AlphaAll(Object& parent, float from, float to, float t, float delay = 0);

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void Later(float seconds, const Ref<Animator>& actor, const char* state);
    Ref<Animator> myAnim;
};

} // namespace orbrush
