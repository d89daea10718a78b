#include "game/level/characters/character_item.h"

#include "engine/app/application.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/audio_source.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/creatures/captured_treats.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/map_messages.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/widgets/anim_ctrl.h"
#include "game/ui/widgets/anim_name.h"

#include <algorithm>

namespace orbrush {
namespace {

using namespace AnimName::PlayerAnimation;

const ComponentName<CharacterItem> CHARACTER_ITEM("CharacterItem");
const ComponentName<CharacterItemSpawner> CHARACTER_ITEM_SPAWNER("CharacterItemSpawner");

constexpr int USUAL_IDLE_PERCENT = 80;

std::string NameOf(CharacterTheme theme) {
    return TypeOf<CharacterTheme>().Format(&theme);
}

} // namespace

// --- CharacterItem

void CharacterItem::Describe(Members& m) {
    Component::Describe(m);
    m.Add("spineAnimation", &CharacterItem::spineAnimation).Required();
    ORBRUSH_MEMBERS(m, CharacterItem, audioSource, shadow, mouth, powerupPlace, me, moveMe, startPosition,
                    endPosition);
}

void CharacterItem::OnCreated() {
    if (moveMe)
        GetObject().SetLocalPosition(startPosition);
    spineAnimation->GetObject().SetActive(false);
    spineAnimation->Completed.Add(this, &CharacterItem::AnimationCompleted);
    spineAnimation->Happened.Add(this, &CharacterItem::AnimationHappened);
    GameplayAnimReporter::Instance()->Add(this);
    CapturedFoodItem::FoodDropped.Add(this, &CharacterItem::EatFood);
}

void CharacterItem::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

bool CharacterItem::PlayAnim(const std::string& animName, bool loop, float timeScale) {
    return spineAnimation && !isPlayingPowerUpAnimation && spineAnimation->Play(animName, loop, timeScale);
}

std::string CharacterItem::GetCurrentAnimation() const {
    return spineAnimation->CurrentAnimation();
}

std::string CharacterItem::GetWinAnim(CharacterTheme character) {
    const bool hasTwo =
        character == CharacterTheme::PlrCharacter_1 || character == CharacterTheme::PlrCharacter_2;
    return AnimName::PlayerAnimation::Win[hasTwo ? App().random.Range(0, 2) : 0];
}

void CharacterItem::StopSound() {
    if (audioSource)
        audioSource->Stop();
}

void CharacterItem::GameStarting() {
    spineAnimation->GetObject().SetActive(true);
    if (MapMessages::IsSecondWitchAttack()) { // has been there since the first one
        GetObject().SetLocalPosition(endPosition);
        return PlayNormal();
    }
    const float seconds = 2 * AnimCtrl::GetAnimationDuration(spineAnimation, Walk);
    PlayAnim(Walk, true);
    isWalking = true;
    if (moveMe)
        Tween(this).MoveLocal(endPosition, seconds).OnComplete([this] { PlayNormal(); });
    else
        Delay(seconds, [this] { PlayNormal(); });
}

void CharacterItem::PlayNormal() {
    isWalking = false;
    if (shadow)
        shadow->SetActive(true);
    Normal();
}

void CharacterItem::Normal() {
    if (isWin || isWalking)
        return;
    StopSound();
    const bool isUsual = App().random.Range(0, 100) < USUAL_IDLE_PERCENT;
    const std::string wanted =
        GameplayAnimReporter::Instance()->IsTension() ? Idle_Tensed : Idle[isUsual ? 0 : 1];
    if (GetCurrentAnimation() != wanted)
        PlayAnim(wanted, true);
}

void CharacterItem::Aim() {
    if (!isWin)
        PlayAnim(AnimName::PlayerAnimation::Aim, true);
}

void CharacterItem::Special(SpecialState specialState) {
    const std::string* const REACTIONS[] = {&Happy_Rescued, &Happy_Enemy_Hit, &Happy_Combo, &Happy_Bubble_Hit,
                                            &Sad_BubbleMiss};
    if (!isWin)
        PlayAnim(*REACTIONS[int(specialState)], false);
}

void CharacterItem::Lose() {
    StopSound();
    PlayAnim(AnimName::PlayerAnimation::Continue, true);
}

void CharacterItem::GameOver() {
    if (isWin)
        return;
    StopSound();
    Delay(1, [this] { PlayAnim(Gameover, true); });
}

void CharacterItem::Win() {
    if (!std::exchange(isWin, true))
        Celebrate();
}

void CharacterItem::Celebrate() {
    StopSound();
    PlayAnim(GetWinAnim(me), true, me == CharacterTheme::PlrCharacter_1 ? 0.8f : 1);
}

void CharacterItem::EatFood() {
    Delay(0.5f, [this] { PlayAnim(Eat, false); });
}

// --- Throwing a booster

bool CharacterItem::SetPowerupAnim() {
    constexpr float SPEED = 1.5f; // the player waits for it
    const bool isTense = GameplayAnimReporter::Instance()->IsTension();
    if (!powerupPlace || isWin || isWalking || !spineAnimation->GetObject().IsActive() ||
        !PlayAnim(isTense ? PickingUp_Power_Tensed : PickingUp_Power, false, SPEED))
        return false;
    isPlayingPowerUpAnimation = true;
    GameplayController::Instance()->view->GiveLoadedTo(powerupPlace);
    return true;
}

void CharacterItem::AnimationHappened(const std::string& event) {
    if (event == "Throw" && isPlayingPowerUpAnimation)
        GameplayController::Instance()->cannon->CatchBooster();
}

/// Back to rest after a reaction. When the level is over by then, it is as sad or happy as the player.
void CharacterItem::AnimationCompleted(const std::string& name) {
    const std::string* const PASSING[] = {&Happy_Rescued,    &Happy_Enemy_Hit, &Happy_Combo,
                                          &Happy_Bubble_Hit, &Sad_BubbleMiss,  &Eat,
                                          &Idle[1],          &PickingUp_Power, &PickingUp_Power_Tensed};
    if (std::ranges::none_of(PASSING, [&](const std::string* each) { return *each == name; }))
        return;
    isPlayingPowerUpAnimation = false;
    const GameplayController& level = *GameplayController::Instance();
    if (!level.gameEnded)
        Continue();
    else if (isWin = level.levelCleared || isFinal; isWin)
        Celebrate();
    else
        PlayAnim(Gameover, true);
}

// --- CharacterItemSpawner

void CharacterItemSpawner::Describe(Members& m) {
    Component::Describe(m);
    m.Add("me", &CharacterItemSpawner::me);
}

Ref<CharacterItem> CharacterItemSpawner::Spawn() {
    if (item)
        return item;
    const std::string path = "Players/" + NameOf(me);
    ObjectTemplate found;
    if (SeasonalPackManager::HasInstance() && SeasonalPackManager::Instance()->IsChristmas)
        found = ResourceLoader::GetObj(path + "_Xmas");
    if (!found)
        found = ResourceLoader::GetObj(path);
    const Ref<Object> copy = found.Copy(&GetObject());
    if (!copy)
        return nullptr;
    item = copy->GetBelow<CharacterItem>(true);
    if (!item)
        item = &copy->Add<CharacterItem>();
    item->me = me;
    return item;
}

void CharacterItemSpawner::Free() {
    if (item)
        item->GetObject().Destroy();
    item = nullptr;
}

} // namespace orbrush
