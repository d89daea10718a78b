#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/object/component.h"
#include "game/board/board_event.h"
#include "game/core/asset_bundle_manager.h"

#include <memory>

namespace orbrush {

class BubbleBoardView;
class Particles;
class ShakeEffect;
class SnakeFigure;
class SnakePathFollower;
class SoundClip;
struct ShownBubble;

/// The bursts, bolts, sounds and flying things that go with what happens on a board.
class BoardEffects final : public Component {
public:
    ObjectTemplate rowLightning, columnLightning, snake, debris, impact, shockwave, cage, ashes,
        shootingTrailTemplate;
    Ref<ShakeEffect> shakeEffect;
    Ref<SnakePathFollower> snakeTrail; // sparks that run ahead of the snake

    /// At the moment when the player sees it.
    void Show(const BoardEvent& event, BubbleBoardView& view);
    /// A bubble has come to the end of its fall, of its flight as a firework, or into a black hole.
    void End(BubbleRef bubble, const ShownBubble& shown, BubbleBoardView& view);

    /// A tail behind the shot, in its colour.
    void FollowShot(const BubbleBoardView& view);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void ShowBubbleBurstEffect(int kind, Vec2 at);
    void PlayTone();
    /// What begins together is heard one after the other, so many frames apart.
    void PlayInTurn(const std::shared_ptr<const SoundClip>& clip, int steps, float volume, long& lastFrame,
                    long gap);
    void Strike(const ObjectTemplate& bolt, Vec2 at, float before, float behind);
    void StepSnake(const BoardEvent& event, BubbleBoardView& view);
    void UIShaker();
    void Play(const std::shared_ptr<const SoundClip>& clip, float volume);

    std::shared_ptr<const SoundClip> landing, fall, frost;
    Ref<SnakeFigure> windingSnake;
    Ref<Particles> trail;
    BubbleRef trailedShot = NO_BUBBLE;
    int tone = 0; // of the next bubble that pops: each is a step higher
    long toneFrame = -100, stoneFrame = -100;
    int fallen = 0; // that were heard
    long fallFrame = -100;
    long birdFrame = -100;
};

} // namespace orbrush
