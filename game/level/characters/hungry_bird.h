#pragma once

#include "engine/object/object.h"
#include "game/level/characters/gameplay_anim.h"

#include <string>

namespace orbrush {

class Skeleton;

/// The mother of the caught birds. She waits beside the cannon, calls for food now and then, and eats when
/// some comes.
class HungryBirdAnimation final : public Component, public IGameplayAnim {
public:
    Ref<Skeleton> skeletalAnim;
    Ref<Object> FeedingPoint; // where food arrives

    /// A second from now.
    void Eat();

    void BirdLanded(bool final) override { isFinal = final; }
    void Normal() override;
    void Lose() override;
    void GameOver() override { EndOfGame(); }
    void Continue() override;
    void Win() override;

    void OnCreated() override;
    void OnStarted() override { Rest(); }
    void OnStep() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void Rest();
    void EndOfGame();
    void Play(const std::string& animation, bool loop);
    void AnimationCompleted(const std::string& animation);

    float idleDuration = 2, idleCounter = 0; // seconds until she calls
    bool isFinal = false;                    // nothing to wait for any more
    bool isBusy = false;                     // eats or calls
};

} // namespace orbrush
