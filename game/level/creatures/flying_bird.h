#pragma once

#include "engine/object/notice.h"
#include "engine/object/object.h"
#include "game/level/creatures/animals.h"

#include <optional>
#include <string>

namespace orbrush {

class Particles;
class PathMover;

/// A creature that flies across some levels. Whoever hits it with a shot gets a few coins, once a level.
class FlyingBird final : public Component {
public:
    static constexpr float HIT_RADIUS = 0.3f;
    static constexpr float BURST_TIME = 0.8f; // seconds until its coins can be seen

    bool isTest = false;         // rests only for a moment
    std::optional<float> chance; // that a level has one; by default as the game is balanced
    Ref<Particles> birdHitPFX;

    static Ref<FlyingBird> Instance();
    /// Where a bird was hit; whoever runs the level pays for it, and what they store is stored with the hit.
    static constexpr Notice<Vec2> BirdIsDead;

    bool IsAlive() const { return isAlive; }
    bool IsHitByBubble(Vec2 bubblePosition) const;
    void ShowBirdBrust();
    void OnGamePause(bool pause);
    void ScreenPoint() { Rest(); }
    void OffScreenPoint() { Rest(); }

    void InitializeBird();

    void OnCreated() override;
    void OnEnabled() override { InitializeBird(); }
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Rest();
    void ResumeAnim();
    void PlayAnim(const std::string& name);

    std::vector<Ref<AnimalItem>> myAnimals;
    Ref<AnimalItem> bird;
    Ref<PathMover> birdMover;
    bool isPause = false, isAlive = false;
};

} // namespace orbrush
