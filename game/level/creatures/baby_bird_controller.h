#pragma once

#include "engine/motion/curve.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/level/characters/gameplay_anim.h"
#include "game/ui/loaders/character_themes.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class BabyBirdItem;
class Skeleton;
class TweenMeNonUI;

enum class BabyBirdType { Landing_Bird = 0, Fly_Away_Bird = 1, Attacking_Bird = 2 };

/// In the order of a bird's life: what comes later is also greater.
enum class RescuedBirdState {
    None = 0,
    InCage = 1,
    Release,
    Flying,
    Landed,
    Attack,
    Idle,
    Walk,
    Happy,
    Continue,
    GameEnd,
    Eat,
    FeedMe
};

/// To which side a bird looks as it is drawn.
enum class FaceDirection { NONE = 0, LEFT = 1, RIGHT = 2 };
EnumNames NamesOf(FaceDirection);

/// A small bird that was freed, and what becomes of it: one lands, walks about and lives through the level's
/// end with the player; one flies away; and on dragon levels one goes for the dragon. Made by BabyBirds.
///
/// It tells GameplayAnimReporter when it has landed. A level that shows such birds must let it, in place of
/// the reporter's own count of freed bubbles.
class BabyBirdController final : public Component, public IGameplayAnim {
public:
    // --- Set in the template
    Ref<TweenMeNonUI> hitText; // where the dragon is struck
    ObjectTemplate speechBubble;
    std::vector<Ref<Object>> landingAreas; // rectangles
    std::vector<Ref<Object>> flyAwayBirdScreenOutPoint;
    Rect walkArea, walkAreaExtended; // in the space of the birds; the second for tall screens
    float minimumWalkDistance = 0;
    Curve flyCurve;     // the pace of the first flight at the dragon ...
    Vec2 manipulateVec; // ... and its bend
    Vec3 attackingBirdPositionShift{-0.116f, -0.33f, 0};

    /// Puts a look on it, before it is switched on.
    void InitializeForLevel(const Ref<BabyBirdItem>& child);

    RescuedBirdState CurrentState() const { return currentState; }
    BabyBirdType Type() const { return babybirdType; }
    /// Seconds, drawn anew each time.
    float FlyDuration() const;

    void BirdLanded(bool final) override { isFinalBirdLanded = final; }
    void Normal() override;
    void Lose() override { ReactTo(RescuedBirdState::Continue); }
    void GameOver() override { ReactTo(RescuedBirdState::GameEnd); }
    void Continue() override { Normal(); }
    void Win() override { ReactTo(RescuedBirdState::GameEnd); }
    void Special(SpecialState specialState) override;

    void OnStarted() override;
    void OnStep() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void ChangeState(RescuedBirdState newState);
    void ReactTo(RescuedBirdState ending);
    static RescuedBirdState IdleOrWalk();

    void OnReleaseFromCage();
    void OnFlying();
    void OnLanded();
    void OnIdle();
    void OnWalk();
    void OnGameEnd(bool win);

    void FlyMe(Vec2 target, float flyTime, Vec2 manipulate, const Curve& ease,
               std::function<void()> onComplete);
    Vec2 GetTarget() const;
    static Vec2 GetSecondTarget() { return DragonPoint(1); }
    static Vec2 GetThirdTarget() { return DragonPoint(2) + Vec2{0.5f, 0.5f}; }
    static Vec2 DragonPoint(size_t index);
    void StrikeDragon();
    void ShowHit();

    void FlipForTarget(Vec2 point);
    bool PlayAnim(const std::string& name, bool loop);
    void AnimationCompleted(const std::string& name);

    RescuedBirdState currentState = RescuedBirdState::InCage, prevState = RescuedBirdState::InCage,
                     nextState = RescuedBirdState::Release;
    BabyBirdType babybirdType = BabyBirdType::Landing_Bird;
    FaceDirection flipStyle = FaceDirection::NONE;
    Ref<Skeleton> skeletalAnim;
    Vec3 newLocation;
    float idleDuration = 0, idleCounter = 0; // seconds
    bool isFinalBirdLanded = false;
    std::string lastPlayedAnimation;
};

} // namespace orbrush
