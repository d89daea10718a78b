#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/level/characters/gameplay_anim.h"
#include "game/ui/loaders/character_themes.h"
#include "game/ui/widgets/anim_name.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

struct BoardEvent;
class Skeleton;
class SoundClip;

/// The enemy above the board of a dragon level: flies in, mocks the player, and is hit by the birds that come
/// free. The last one brings it down. Where two attack, a third of the birds drive the first one away, and
/// the others are left for the second.
class DragonItem final : public Component, public IGameplayAnim {
public:
    // --- Set in the template
    Ref<Skeleton> spineAnimation;
    EnemyTheme me = EnemyTheme::None;
    Vec2 startPosition, endPosition; // of its way in, within the spawner
    float idleTimeScale = 1, hitTimeScale = 1, happyTimeScale = 1;
    float error = 1;     // seconds by which it is in place before its entry ends
    float height = 1.5f; // in units of the world, around its middle

    /// What it hasn't got is its idle animation. A dead one plays nothing.
    void PlayAnim(const std::string& animName, bool loop, float timeScale);
    void PlayNormal();
    /// He is in his place at once; nothing while he can't be seen yet.
    void EndEntrance();
    bool HasEntered() const { return isEntered; }
    bool IsDead() const { return isDead; }
    bool IsGone() const { return isGone; } // after its death

    void GameStarting() override;
    void BirdLanded(bool final) override { StartRoutine(TakeHit(final || HasHadEnough())); }
    void Normal() override { PlayNormal(); }
    void Lose() override;
    void GameOver() override;
    void Continue() override { PlayNormal(); }
    void Win() override;
    void Aim() override;
    void Special(SpecialState specialState) override;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    const AnimName::EnemyAnimation& Names() const;
    bool IsFirstOfTwo() const;
    bool HasHadEnough() const;
    void OnBoardEvent(const BoardEvent& event);
    Routine TakeHit(bool final);
    Routine GoAway();
    void AnimationCompleted(const std::string& name);
    void Play(const std::shared_ptr<const SoundClip>& sound);

    std::shared_ptr<const SoundClip> hit, laugh, beaten;
    bool isEntered = false, isDead = false, isGone = false;
};

/// Makes one enemy when it is first wanted.
class DragonItemSpawner final : public Component {
public:
    EnemyTheme me = EnemyTheme::None;
    std::vector<Ref<Object>> dragonPath; // by which birds fly at it
    Ref<DragonItem> item;

    Ref<DragonItem> Spawn();
    void Free();

    static void Describe(Members& members);
};

} // namespace orbrush
