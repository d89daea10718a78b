#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "game/level/characters/gameplay_anim.h"
#include "game/ui/images/zib_image.h"
#include "game/ui/loaders/character_themes.h"

#include <string>

namespace orbrush {

class Skeleton;
class ZibAudioSource;

/// The player's character beside the cannon: walks in, breathes, aims, cheers, despairs, celebrates.
class CharacterItem final : public Component, public IGameplayAnim {
public:
    // --- Set in the template
    Ref<Skeleton> spineAnimation;
    Ref<ZibAudioSource> audioSource;
    Ref<Object> shadow;
    Ref<Object> mouth;        // where food arrives
    Ref<Object> powerupPlace; // in the hand that throws boosters
    CharacterTheme me = CharacterTheme::None;
    bool moveMe = true;              // or it walks on the spot
    Vec2 startPosition, endPosition; // of its way in, within the spawner

    /// False when it can't, or is throwing a booster.
    bool PlayAnim(const std::string& animName, bool loop, float timeScale = 1);
    std::string GetCurrentAnimation() const;
    static std::string GetWinAnim(CharacterTheme character);
    /// Chews on what it was given.
    void EatFood();
    /// Takes the booster that was just loaded, and throws it into the cannon. False when it has other things
    /// to do.
    bool SetPowerupAnim();

    void GameStarting() override;
    void BirdLanded(bool final) override { isFinal = final; }
    void Normal() override;
    void Lose() override;
    void GameOver() override;
    void Continue() override { PlayNormal(); }
    void Win() override;
    void Aim() override;
    void Special(SpecialState specialState) override;

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void PlayNormal();
    void AnimationCompleted(const std::string& name);
    void AnimationHappened(const std::string& event);
    void Celebrate();
    void StopSound();

    bool isWalking = false, isFinal = false, isWin = false, isPlayingPowerUpAnimation = false;
};

/// Makes one character when it is first wanted.
class CharacterItemSpawner final : public Component {
public:
    CharacterTheme me = CharacterTheme::None;
    Ref<CharacterItem> item;

    Ref<CharacterItem> Spawn();
    void Free();

    static void Describe(Members& members);
};

} // namespace orbrush
