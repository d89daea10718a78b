#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/level/characters/gameplay_anim.h"

namespace orbrush {

class Animator;

/// A player's character that is moved by an animator's states instead of a skeleton. See CharacterItem for
/// the other kind.
class PlayerAnimationHandler final : public Component, public IGameplayAnim {
public:
    // --- Set in the template
    Ref<Animator> playerAnimator;
    Ref<Object> finalTransform, finalTransformExit; // where it stands, and where it goes in the end
    Ref<Object> character, shadow;

    /// Walks in.
    void EntryAnimations();

    void GameStarting() override { EntryAnimations(); }
    void Normal() override;
    void Lose() override;
    void GameOver() override;
    void Continue() override;
    void Win() override;
    void WinOver() override;
    void PowerUpAdded() override;
    void Aim() override;
    void Special(SpecialState specialState) override;

    void OnStarted() override;
    void OnDisabled() override { StopRoutines(); }
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    Routine PlayIdleActions();
    void End(const char* trigger);
};

} // namespace orbrush
