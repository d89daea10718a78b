#include "game/level/characters/dragon_item.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"
#include "game/core/log.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/progress/global_data.h"
#include "game/ui/loaders/resource_loader.h"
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
    m.Add("spineAnimation", &DragonItem::spineAnimation);
    m.Add("me", &DragonItem::me);
    m.Add("startPosition", &DragonItem::startPosition);
    m.Add("endPosition", &DragonItem::endPosition);
    m.Add("idleTimeScale", &DragonItem::idleTimeScale);
    m.Add("hitTimeScale", &DragonItem::hitTimeScale);
    m.Add("happyTimeScale", &DragonItem::happyTimeScale);
    m.Add("error", &DragonItem::error);
}

const AnimName::EnemyAnimation& DragonItem::Names() const {
    return me == EnemyTheme::Boss       ? AnimName::BossAnimation
           : me == EnemyTheme::MiniBoss ? AnimName::MiniBossAnimation
                                        : AnimName::MinionAnimation;
}

void DragonItem::OnCreated() {
    audioSource = GetObject().Get<ZibAudioSource>();
    GetObject().SetLocalPosition(startPosition);
    spineAnimation->GetObject().SetActive(false);
    spineAnimation->Completed.Add(this, &DragonItem::AnimationCompleted);
    GameplayAnimReporter::Instance()->Add(this);
}

void DragonItem::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

void DragonItem::StopSound() {
    if (audioSource)
        audioSource->Stop();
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
    StopSound();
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
    if (specialState == SpecialState::BubbleHit)
        PlayAnim(Names().Bubble_Hit, false, 1);
    else if (specialState == SpecialState::BubbleMiss)
        PlayAnim(Names().Bubble_Miss, false, 1);
}

/// Tells the others a frame later: they are still being told that the bird has landed.
Routine DragonItem::TakeHit(bool final) {
    constexpr float BEFORE_DRAG = 1, DRAG_TIME = 2.2f;
    co_await NextFrame();
    PlayAnim(final ? Names().Die : Names().Hit, false, hitTimeScale);
    GameplayAnimReporter::Instance()->SpecialAnim(SpecialState::EnemyHit);
    if (final && !Names().Die_Ctd.empty())
        spineAnimation->PlayNext(Names().Die_Ctd, true);
    isDead = final;
    if (final && me == EnemyTheme::MiniBoss && GlobalData::IsDragonDoubleBossLevel()) {
        co_await Seconds(BEFORE_DRAG); // then it makes room for the second one
        Tween(this).MoveLocal(startPosition, DRAG_TIME);
    }
}

void DragonItem::AnimationCompleted(const std::string& name) {
    if (name == Names().Bubble_Hit || name == Names().Bubble_Miss || (name == Names().Hit && !isDead))
        PlayNormal();
}

// --- DragonItemSpawner

void DragonItemSpawner::Describe(Members& m) {
    Component::Describe(m);
    m.Add("me", &DragonItemSpawner::me);
    m.Add("dragonPath", &DragonItemSpawner::dragonPath);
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
