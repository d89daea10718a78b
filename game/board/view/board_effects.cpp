#include "game/board/view/board_effects.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "engine/motion/particles/particles.h"
#include "engine/sound/sound_mixer.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_holder.h"
#include "game/board/view/bubble_pfx_spawner.h"
#include "game/board/view/lightning.h"
#include "game/board/view/snake_figure.h"
#include "game/board/view/snake_path_follower.h"
#include "game/ui/effects/shake_effect.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<BoardEffects> BOARD_EFFECTS("BoardEffects");

constexpr float LEFT = -2.22f, RIGHT = 2.22f;
constexpr float SNAKE_TRAIL_TIME = 3;
constexpr long FALL_SOUND_GAP = 5; // frames
constexpr int FALL_TONES = 5;      // down the scale, and from its top again
constexpr long LONGEST_FALL = 20;  // frames: of a group that falls, a few are heard
constexpr long TONE_GAP = 3;       // as between the bubbles of a group
constexpr long BIRD_GAP = 7;       // birds that are freed together answer each other

BubblePfxSpawner& Spawner() {
    return *BubblePfxSpawner::Instance();
}

/// False for what would only make the one before it louder.
bool IsHeardApart(long& lastFrame) {
    const long now = App().clock.frame;
    if (now - lastFrame < TONE_GAP || !BaseManager::HasInstance())
        return false;
    lastFrame = now;
    return true;
}

} // namespace

void BoardEffects::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BoardEffects, rowLightning, columnLightning, snake, debris, impact, shockwave, cage,
                    ashes, shootingTrailTemplate, snakeTrail, shakeEffect);
}

void BoardEffects::OnStarted() {
    landing = App().sound->Load("effects/board/impact");
    fall = App().sound->Load("effects/board/fall");
    frost = App().sound->Load("effects/board/frost");
}

void BoardEffects::Play(const std::shared_ptr<const SoundClip>& clip, float volume) {
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(clip, volume);
}

void BoardEffects::PlayTone() {
    if (IsHeardApart(toneFrame))
        BaseManager::Instance()->PlayBubbleBurst(tone++, 0.6f);
}

void BoardEffects::PlayInTurn(const std::shared_ptr<const SoundClip>& clip, int steps, float volume,
                              long& lastFrame, long gap) {
    const long now = App().clock.frame;
    lastFrame = std::max(lastFrame + gap, now);
    Delay(float(lastFrame - now) * float(Clock::STEP), [=] {
        if (BaseManager::HasInstance())
            BaseManager::Instance()->PlayHigher(clip, steps, volume);
    });
}

void BoardEffects::UIShaker() {
    if (shakeEffect)
        shakeEffect->Shake();
}

void BoardEffects::Show(const BoardEvent& event, BubbleBoardView& view) {
    if (event.isHidden)
        return;
    const Vec2 at = event.bubble == NO_BUBBLE ? event.position : view.PositionOf(event.bubble);
    const auto sounds = [] { return BaseManager::Instance(); };
    switch (event.kind) {
    case BoardEvent::ShotAttached:
        tone = 0;
        if (BaseManager::HasInstance())
            BaseManager::Instance()->PlayVaried(landing, 0.8f);
        break;
    case BoardEvent::WallBounced:
        Spawner().Show(impact, at);
        Play(landing, 0.35f);
        break;
    case BoardEvent::TopBounced:
        Play(landing, 0.35f);
        break;
    case BoardEvent::BumperBounced:
        Spawner().Show(impact, Lerp(at, view.PositionOf(event.other), 0.5f));
        Play(sounds()->ingameEffect.bumperBubble, 0.6f);
        break;
    case BoardEvent::Popped: {
        if (event.other != NO_BUBBLE) { // it ends in the hole
            Spawner().SpawnBlackHoleEffect(view.PositionOf(event.other));
            Play(sounds()->ingameEffect.blackHole, 1);
            UIShaker();
            break;
        }
        if (event.cause == PopCause::Fire)
            Spawner().Show(ashes, at);
        ShowBubbleBurstEffect(view.Play().board.Get(event.bubble).ID, at);
        break;
    }
    case BoardEvent::Fell:
        if (fallFrame + FALL_SOUND_GAP - App().clock.frame < LONGEST_FALL)
            PlayInTurn(fall, FALL_TONES - 1 - fallen++ % FALL_TONES, 0.5f, fallFrame, FALL_SOUND_GAP);
        break;
    case BoardEvent::BirdFreed:
        Spawner().Show(cage, at);
        if (BaseManager::HasInstance()) // each sings a step higher than the one before
            PlayInTurn(sounds()->ingameEffect.plusOneBubbleSound, event.value - 1, 0.65f, birdFrame,
                       BIRD_GAP);
        break;
    case BoardEvent::ChainBroken:
        Spawner().SpawnChainBreakParticleEffect(at);
        Play(sounds()->ingameEffect.chainBubble, 1);
        break;
    case BoardEvent::Thawed:
        Spawner().SpawnFrostBurstParticleEffect(at);
        Play(frost, 0.7f);
        break;
    case BoardEvent::ThunderStruck:
        Strike(rowLightning, at, at.x - LEFT, RIGHT - at.x);
        Play(sounds()->sfxBoosts.thunder, 0.8f);
        UIShaker();
        break;
    case BoardEvent::ThunderVertical:
        Strike(columnLightning, at, 0.2f, 9 * ROW_PITCH);
        Play(sounds()->sfxBoosts.thunder, 0.8f);
        UIShaker();
        break;
    case BoardEvent::BombStarted:
        Spawner().SpawnBombParticleEffect(at);
        Spawner().Show(shockwave, at);
        if (view.Play().board.Get(event.bubble).ID == BubbleIds::BIGBOMB)
            Play(sounds()->sfxBoosts.bomb, 1);
        view.Shake(at, 3.5f, 0.6f + float(event.value));
        UIShaker();
        break;
    case BoardEvent::MushroomStarted:
        Spawner().MushroomBubbleColorId = event.value;
        Spawner().SpawnRainbowParticleEffect(at);
        Play(sounds()->sfxBoosts.magicPop, 0.6f);
        break;
    case BoardEvent::SnakeStep:
        StepSnake(event, view);
        break;
    default:
        break;
    }
}

void BoardEffects::FollowShot(const BubbleBoardView& view) {
    const std::vector<BubbleRef>& flying = view.Play().board.FlyingBubbles();
    const BubbleRef shot = flying.empty() ? NO_BUBBLE : flying.front();
    if (shot != trailedShot) {
        if (trail)
            trail->Stop();
        trail = nullptr;
        trailedShot = shot;
        const int kind = shot == NO_BUBBLE ? 0 : view.Play().board.Get(shot).ID;
        if (Ref<Object> shown = shot == NO_BUBBLE || kind == BubbleIds::FIREBALL
                                    ? nullptr
                                    : Spawner().Show(shootingTrailTemplate, view.PositionOf(shot))) {
            trail = shown->GetBelow<Particles>();
            const std::string color = IsColor(kind) ? BubbleHolder::ColorName(kind) : "white";
            trail->sprites.assign(1, App().pictures->Find("bubbles/dot_" + color));
        }
    }
    if (trail)
        trail->GetObject().SetPosition(view.PositionOf(shot));
}

/// What remains of a bubble for a moment, by what it was.
void BoardEffects::ShowBubbleBurstEffect(int kind, Vec2 at) {
    if (IsColor(kind)) {
        Spawner().SpawnColoredParticleEffect(kind - 1, at);
        return PlayTone();
    }
    switch (kind) {
    case BubbleIds::MAGIC:
        Spawner().SpawnColoredParticleEffect(App().random.Range(0, 7), at);
        Play(BaseManager::Instance()->sfxBoosts.magicPop, 0.6f);
        return UIShaker();
    case BubbleIds::MUSHROOM:
        Spawner().SpawnColoredParticleEffect(6, at);
        PlayTone();
        return UIShaker();
    case BubbleIds::THUNDER:
    case BubbleIds::THUNDER_VERTICAL:
        Spawner().SpawnThunderBurstParticleEffect(at);
        return UIShaker();
    case BubbleIds::IRON:
    case BubbleIds::STONE:
    case BubbleIds::BUMPER_BUBBLE:
        Spawner().Show(debris, at);
        if (IsHeardApart(stoneFrame))
            BaseManager::Instance()->PlayVaried(landing, 1);
        return;
    default: // bombs have shown their blast
        return;
    }
}

void BoardEffects::End(BubbleRef bubble, const ShownBubble& shown, BubbleBoardView& view) {
    if (shown.scale < 0.1f)
        return; // a black hole has it
    const int kind = bubble == NO_BUBBLE ? App().random.Range(1, 7) : view.Play().board.Get(bubble).ID;
    ShowBubbleBurstEffect(kind, shown.position);
}

void BoardEffects::Strike(const ObjectTemplate& bolt, Vec2 at, float before, float behind) {
    if (Ref<Object> shown = Spawner().Show(bolt, at))
        shown->GetBelow<Lightning>()->Strike(before, behind);
}

void BoardEffects::StepSnake(const BoardEvent& event, BubbleBoardView& view) {
    if (event.value == 0)
        if (Ref<Object> shown = Spawner().Show(snake, {})) {
            windingSnake = shown->GetBelow<SnakeFigure>();
            windingSnake->Begin(view, view.PositionOf(event.bubble) - Vec2{0, ROW_PITCH});
            Play(BaseManager::Instance()->sfxBoosts.snake, 1);
        }
    if (!windingSnake)
        return;
    windingSnake->Add(event.bubble);
    if (snakeTrail) {
        std::vector<Vec3> path = event.value == 0 ? std::vector<Vec3>() : snakeTrail->wayPoints;
        path.push_back(view.PositionOf(event.bubble));
        snakeTrail->StartFollowingPath(std::move(path), &windingSnake->GetObject(), SNAKE_TRAIL_TIME);
    }
}

} // namespace orbrush
