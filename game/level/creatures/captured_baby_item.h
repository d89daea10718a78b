#pragma once

#include "engine/motion/curve.h"
#include "engine/object/object.h"
#include "game/level/characters/gameplay_anim.h"

#include <string>
#include <vector>

namespace orbrush {

class Skeleton;

/// A baby whose bubble has fallen: it sails down to the others beside the cannon, and lives through the rest
/// of the level with the player.
class CapturedBabyItem final : public Component, public IGameplayAnim {
public:
    // --- Set in the template
    std::vector<Ref<Object>> landingAreas; // of which the first counts
    Ref<Skeleton> spineAnimation;
    float FlyDuration = 5; // seconds
    Curve FlyCurve;

    /// The level's first one has the number 0. Later ones stand behind it.
    void Fall(int babyCounter);
    std::string CurrentAnimationState; // the one that was begun last

    void Normal() override;
    void Lose() override;
    void GameOver() override { Lose(); }
    void Continue() override { Normal(); }
    void Win() override;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void Play(const std::string& animation, bool loop);
    void Feel(const std::string& animation);
    void AnimationCompleted(const std::string& animation);

    float TimeScale = 1;
    std::string mood; // the animation to which it comes back
    bool hasLanded = false;
};

} // namespace orbrush
