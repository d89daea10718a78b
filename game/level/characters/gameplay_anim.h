#pragma once

namespace orbrush {

enum class SpecialState { BirdRescued = 0, EnemyHit = 1, Combo = 2, BubbleHit = 3, BubbleMiss = 4 };

/// What everybody who lives in a level hears of it. See GameplayAnimReporter.
class IGameplayAnim {
public:
    virtual ~IGameplayAnim() = default;
    virtual void GameStarting() {}
    virtual void Throw() {} // a bubble was shot
    virtual void BirdLanded(bool final) {}
    virtual void Normal() {}   // the player no longer aims
    virtual void Lose() {}     // no shot is left; the offer to go on follows
    virtual void GameOver() {} // it was declined
    virtual void Continue() {}
    virtual void Win() {}
    virtual void WinOver() {} // the win screen is shown
    virtual void PowerUpAdded() {}
    virtual void Aim() {} // the player takes their time to aim
    virtual void Special(SpecialState specialState) {}
};

} // namespace orbrush
