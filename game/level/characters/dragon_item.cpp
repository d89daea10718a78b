#include "game/level/characters/dragon_item.h"

#include "engine/motion/curve.h"
#include "engine/motion/path.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "engine/sound/sound_mixer.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/log.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/widgets/anim_ctrl.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<DragonItem> DRAGON_ITEM("DragonItem");
const ComponentName<DragonItemSpawner> DRAGON_ITEM_SPAWNER("DragonItemSpawner");
} // namespace

// --- DragonItem

void DragonItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, DragonItem, spineAnimation, me, startPosition, endPosition, idleTimeScale,
                    hitTimeScale, happyTimeScale, error, height);
}

const AnimName::EnemyAnimation& DragonItem::Names() const {
    return me == EnemyTheme::Boss       ? AnimName::BossAnimation
           : me == EnemyTheme::MiniBoss ? AnimName::MiniBossAnimation
                                        : AnimName::MinionAnimation;
}

void DragonItem::OnCreated() {
    hit = App().sound->Load("effects/enemy/hit");
    laugh = App().sound->Load("effects/enemy/laugh");
    beaten = App().sound->Load("effects/enemy/beaten");
    GetObject().SetLocalPosition(startPosition);
    spineAnimation->GetObject().SetActive(false);
    spineAnimation->Completed.Add(this, &DragonItem::AnimationCompleted);
    GameplayAnimReporter::Instance()->Add(this);
}

void DragonItem::OnStarted() {
    if (GameplayController::HasInstance())
        GameplayController::Instance()->view->Seen.Add(this, &DragonItem::OnBoardEvent);
}

void DragonItem::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

void DragonItem::Play(const std::shared_ptr<const SoundClip>& sound) {
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(sound, 0.8f);
}

void DragonItem::PlayAnim(const std::string& animName, bool loop, float timeScale) {
    if (isDead)
        return ZibLog::Info("Dead but Alive : " + animName);
    if (!spineAnimation->Play(animName, loop, timeScale))
        spineAnimation->Play(Names().Idle);
}

void DragonItem::PlayNormal() {
    if (!isEntered || spineAnimation->CurrentAnimation() == Names().Idle)
        return;
    PlayAnim(Names().Idle, true, idleTimeScale);
}

void DragonItem::GameStarting() {
    constexpr float BEFORE = 1.5f;
    const float seconds =
        std::max(0.0f, AnimCtrl::GetAnimationDuration(spineAnimation, Names().Entry) - error);
    isEntered = false;
    GetObject().SetLocalPosition(startPosition);
    Tween(this)
        .MoveLocal(endPosition, seconds)
        .SetDelay(BEFORE)
        .OnStart([this] {
            spineAnimation->GetObject().SetActive(true);
            PlayAnim(Names().Entry, true, 1);
        })
        .OnComplete([this] {
            isEntered = true;
            PlayNormal();
        });
}

void DragonItem::EndEntrance() {
    if (isEntered || !spineAnimation->GetObject().IsActive())
        return;
    App().tweens.Cancel(GetObject());
    GetObject().SetLocalPosition(endPosition);
    isEntered = true;
    PlayNormal();
}

void DragonItem::Aim() {
    PlayAnim(Names().Aim, true, happyTimeScale);
}

void DragonItem::Lose() {
    PlayAnim(Names().Continue, true, happyTimeScale);
}

void DragonItem::GameOver() {
    PlayAnim(Names().Happy, true, happyTimeScale);
}

void DragonItem::Special(SpecialState specialState) {
    if (isDead)
        return;
    if (specialState == SpecialState::BubbleHit)
        PlayAnim(Names().Bubble_Hit, false, 1);
    if (specialState == SpecialState::BubbleMiss) {
        PlayAnim(Names().Bubble_Miss, false, 1);
        Play(laugh);
    }
}

bool DragonItem::IsFirstOfTwo() const {
    return me == EnemyTheme::MiniBoss && GlobalData::IsDragonDoubleBossLevel();
}

bool DragonItem::HasHadEnough() const {
    const GameplayController& level = *GameplayController::Instance();
    return !isDead && IsFirstOfTwo() &&
           3 * GameplayAnimReporter::Instance()->BirdsLanded() >= level.Play().Get().requiredSquirrel;
}

/// Without birds the first of two gives way when the board is nearly cleared.
void DragonItem::OnBoardEvent(const BoardEvent& event) {
    if (event.kind == BoardEvent::AlmostThere && !isDead && IsFirstOfTwo() &&
        GameplayController::Instance()->Play().Get().requiredSquirrel == 0)
        StartRoutine(TakeHit(true));
}

/// Where no birds are caught nobody else can strike it.
void DragonItem::Win() {
    if (!isDead && GameplayController::Instance()->Play().Get().requiredSquirrel == 0)
        StartRoutine(TakeHit(true));
}

/// Tells the others a frame later: they are still being told that the bird has landed.
Routine DragonItem::TakeHit(bool final) {
    co_await NextFrame();
    if (final && !isEntered)
        App().tweens.Cancel(GetObject()); // he has come too late
    PlayAnim(final ? Names().Die : Names().Hit, false, hitTimeScale);
    Play(final ? beaten : hit);
    GameplayAnimReporter::Instance()->SpecialAnim(SpecialState::EnemyHit);
    if (!final || isDead)
        co_return;
    if (!Names().Die_Ctd.empty())
        spineAnimation->PlayNext(Names().Die_Ctd, true);
    isDead = true; // for good, also when another bird lands
    co_await GoAway();
}

/// Reels about where it is, and then off to the side. The first of two is dragged away, as the second one
/// waits.
Routine DragonItem::GoAway() {
    constexpr float BEFORE_DRAG = 1, DRAG_TIME = 2.2f, DIZZY_TIME = 1.2f, REEL_TIME = 2.1f;
    if (IsFirstOfTwo()) {
        co_await Seconds(BEFORE_DRAG);
        Tween(this).MoveLocal(startPosition, DRAG_TIME);
        co_await Seconds(DRAG_TIME);
        if (const GameplayController& level = *GameplayController::Instance();
            !level.gameEnded && !level.allBirdRescued) {
            LevelCharacterManager::Instance()->BeginSecondAttack();
            co_return;
        }
    } else {
        co_await Seconds(DIZZY_TIME);
        const Vec2 from = GetObject().LocalPosition().XY();
        const Path way = Path::Through({from, from + Vec2{-0.7f, -0.25f}, from + Vec2{0.3f, 0.2f},
                                        from + Vec2{1.4f, -0.35f}, from + Vec2{4.4f, 0.9f}});
        Tween(this).MoveLocal(way, REEL_TIME).SetEase(Ease::InSine);
        co_await Seconds(REEL_TIME);
    }
    spineAnimation->GetObject().SetActive(false);
    isGone = true;
}

void DragonItem::AnimationCompleted(const std::string& name) {
    if (name == Names().Bubble_Hit || name == Names().Bubble_Miss || (name == Names().Hit && !isDead))
        PlayNormal();
}

// --- DragonItemSpawner

void DragonItemSpawner::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, DragonItemSpawner, me, dragonPath);
}

Ref<DragonItem> DragonItemSpawner::Spawn() {
    if (item)
        return item;
    const ObjectTemplate found = ResourceLoader::GetObj("Enemies/" + TypeOf<EnemyTheme>().Format(&me));
    if (const Ref<Object> copy = found.Copy(&GetObject()))
        item = copy->GetBelow<DragonItem>(true);
    return item;
}

void DragonItemSpawner::Free() {
    if (item)
        item->GetObject().Destroy();
    item = nullptr;
}

} // namespace orbrush
