/*
 * Turns what happens in a level into triggers and moves for a character with an Animator.
 * OnStarted signs it on with the GameplayAnimReporter, puts it at its starting place and begins a
 * loop of idle actions. EntryAnimations brings it from there to finalTransform. The methods for
 * the end of a level go through End, which stops the loop before it sets their trigger.
 */
#include "game/spare/level/player_animation_handler.h"

#include "engine/motion/animator/animator.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/ui/layout/ui_lib.h"

namespace orbrush {
namespace {

const ComponentName<PlayerAnimationHandler> PLAYER_ANIMATION_HANDLER("PlayerAnimationHandler");

/// It has a longer way to go there.
bool IsWideScreen() {
    // The starting place, the time of the walk and its trigger all hang on this limit, so they
    // have to share one test.
    return ZibUILib::GetMyLerpResolution() < 0.9f;
}

} // namespace

void PlayerAnimationHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, PlayerAnimationHandler, playerAnimator, finalTransform, finalTransformExit, character,
                    shadow);
}

void PlayerAnimationHandler::OnStarted() {
    GameplayAnimReporter::Instance()->Add(this);
    Vec3 place = character->LocalPosition();
    // On a wide screen it starts 0.74 units further out, and EntryAnimations then allows 1.7
    // seconds instead of 1.
    place.x = IsWideScreen() ? -3.5f : -2.76f;
    character->SetLocalPosition(place);
    StartRoutine(PlayIdleActions());
}

void PlayerAnimationHandler::OnDestroyed() {
    // The reporter may be gone first, as when everything is torn down; then there is nothing to
    // sign off from.
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

/// So that it doesn't only breathe while the player thinks.
Routine PlayerAnimationHandler::PlayIdleActions() {
    while (playerAnimator) {
        co_await Seconds(ZibRandom::pickRandom(15.0f, 18.0f, 20.0f));
        // The animator may have gone during the long wait, so it is looked at again. An idle
        // action that still runs isn't asked for twice.
        if (playerAnimator && playerAnimator->CurrentState() != "IdleAction1")
            playerAnimator->SetTrigger("IdleAction1");
    }
}

void PlayerAnimationHandler::EntryAnimations() {
    const bool isWide = IsWideScreen();
    const float seconds = isWide ? 1.7f : 1;
    Tween(character).MoveLocal(finalTransform->LocalPosition(), seconds);
    Tween(character).Rotate(finalTransform->LocalAngles(), seconds);
    playerAnimator->SetTrigger(isWide ? "Entry2" : "Entry");
}

void PlayerAnimationHandler::Normal() {
    // Only aiming is ended here, so other states, such as a hit or a combo, are left alone.
    // Continue sets the same trigger whatever the state.
    if (playerAnimator->CurrentState() == "Aim")
        playerAnimator->SetTrigger("Idle");
}

void PlayerAnimationHandler::Aim() {
    playerAnimator->SetTrigger("Aim");
}

void PlayerAnimationHandler::Continue() {
    playerAnimator->SetTrigger("Idle");
}

void PlayerAnimationHandler::PowerUpAdded() {
    playerAnimator->SetTrigger("Powerup");
}

void PlayerAnimationHandler::Special(SpecialState specialState) {
    switch (specialState) {
    case SpecialState::Combo:
        return playerAnimator->SetTrigger("Combo");
    case SpecialState::BubbleHit:
        return playerAnimator->SetTrigger("Hit");
    case SpecialState::BubbleMiss:
        return playerAnimator->SetTrigger("Miss");
    case SpecialState::BirdRescued:
    // A rescued bird or a hit enemy leaves the character as it is.
    case SpecialState::EnemyHit:
        return;
    }
}

// --- The end of a level

void PlayerAnimationHandler::End(const char* trigger) {
    // Otherwise the loop could still ask for an idle action up to 20 seconds later, over the last
    // animation.
    StopRoutines();
    playerAnimator->SetTrigger(trigger);
}

void PlayerAnimationHandler::Lose() {
    // The triggers aren't named like the methods: this one sets "Continue", GameOver sets "Lose",
    // and Continue sets "Idle".
    End("Continue");
}

void PlayerAnimationHandler::GameOver() {
    End("Lose");
}

void PlayerAnimationHandler::Win() {
    End(ZibRandom::getRandomBool() ? "Win" : "Win2");
}

/// Leaves; the shadow lies the other way then.
void PlayerAnimationHandler::WinOver() {
    constexpr float SECONDS = 2.5f;
    Tween(character).MoveLocal(finalTransformExit->LocalPosition(), SECONDS);
    // It turns at once while the move takes 2.5 seconds, so it has the exit's angles all the way.
    character->SetLocalAngles(finalTransformExit->LocalAngles());
    shadow->SetLocalAngles({0, -153.7f, -90});
    shadow->SetLocalPosition({-0.034f, 0.037f, 0.004f});
    End("Exit");
}

} // namespace orbrush
