#include "game/level/cannon/level_cannon.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/touch_area.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/economy/unused_purchases.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/cannon_manager.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/extra_shots.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/bonus_bubble_effect.h"
#include "game/level/level_news.h"
#include "game/progress/map_messages.h"
#include "game/ui/effects/shake_effect.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LevelCannon> LEVEL_CANNON("LevelCannon");
constexpr int LAST_HIGHLIGHTED_LEVEL = 2;
} // namespace

void LevelCannon::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelCannon, swapBubbleArea, effects, bonusBubbleEffect, shakeEffect, freeBoostImage,
                     subTextRoot);
    m.Add("subBubbleTextTemplate", &LevelCannon::subBubbleTextTemplate);
    ORBRUSH_REQUIRED(m, LevelCannon, pfx_tension, pfx_plusBall, spritePip);
}

void LevelCannon::OnStarted() {
    Level().view->Seen.Add(this, &LevelCannon::OnBoardEvent);
}

Vec2 LevelCannon::GetCannonPosition() const {
    return GetObject().Position().XY();
}
bool LevelCannon::HasLoadedBubble() const {
    return Level().Play().LoadedBubble() != NO_BUBBLE;
}
bool LevelCannon::HasWaitingBubble() const {
    return Level().Play().WaitingBubble() != NO_BUBBLE;
}
bool LevelCannon::IsLoadedBubbleIsBoost() const {
    return HasLoadedBubble() && Level().Play().board.Get(Level().Play().LoadedBubble()).wasBooster;
}

BoostType LevelCannon::GetLoadedBubbleBoostType() const {
    return HasLoadedBubble()
               ? Extensions::GetBoostOfBubble(Level().Play().board.Get(Level().Play().LoadedBubble()).ID)
               : BoostType::None;
}

void LevelCannon::OnBoardEvent(const BoardEvent& event) {
    switch (event.kind) {
    case BoardEvent::CannonLoaded:
        if (boostLoadingState == BoostLoadingState::Start)
            PutBoosterIn(); // it was asked for while a shot was in the air
        [[fallthrough]];
    case BoardEvent::CannonSwapped:
        LoadedBubbleChanged();
        break;
    case BoardEvent::FreeBooster:
        Level().boosters->BoostUsed(Extensions::GetBoostOfBubble(event.value));
        [[fallthrough]];
    case BoardEvent::Recolored:
        if (event.bubble == Level().Play().LoadedBubble())
            LoadedBubbleChanged();
        break;
    case BoardEvent::ShotsChanged:
        ShowShotsChange(event.value);
        break;
    default:
        break;
    }
}

void LevelCannon::LoadedBubbleChanged() {
    const LevelPlay& play = Level().Play();
    if (play.LoadedBubble() == NO_BUBBLE)
        return;
    effects->UpdateCannonPFX(isBeingThrown ? 0 : play.board.Get(play.LoadedBubble()).ID);
    HighlightSelectedBubbles();
}

void LevelCannon::HighlightSelectedBubbles() {
    const LevelPlay& play = Level().Play();
    if (UnlockManager::MaxLevelUnlocked() <= LAST_HIGHLIGHTED_LEVEL && play.LoadedBubble() != NO_BUBBLE)
        Level().view->SetHighlightForTutorialLvls(play.board.Get(play.LoadedBubble()).ID);
}

void LevelCannon::SetEnableSpritePip(bool on) {
    spritePip->SetActive(on);
}

// --- Swapping

bool LevelCannon::CheckSwap(const Ref<TouchArea>& touched) {
    if (touched != swapBubbleArea || !swapBubbleArea->IsActiveAndEnabled() || IsLoadingBooster() ||
        MapMessages::UsingLevelUp() || !Level().view->IsCannonReady() || !HasWaitingBubble())
        return false;
    SwapCannonBubbles();
    return true;
}

void LevelCannon::SwapCannonBubbles() {
    if (!Level().Play().SwapCannonBubbles())
        return;
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.swap, 1);
    Level().aim->OnAimSettingUpdate();
}

// --- Shots

void LevelCannon::AddMoreBall(int count, bool showEffect) {
    Level().Play().AddMoreBall(count);
    if (showEffect)
        bonusBubbleEffect->ShowEffect(true, count, float(count - 1), nullptr);
}

void LevelCannon::IncrementPlusBalls(Action applied) {
    constexpr float FLIGHT = 4;
    Delay(1, [this, applied = std::move(applied)] {
        bonusBubbleEffect->ShowEffect(
            false, AppConfig::PlusBallsCount(), FLIGHT, [] { Level().Play().AddMoreBall(1); }, applied);
    });
}

void LevelCannon::ShowShotsChange(int change) {
    const Ref<Object> label = subBubbleTextTemplate.Copy(&*subTextRoot);
    label->GetBelow<Text>()->SetText(change > 0 ? "+1" : "-1");
    BaseManager& sounds = *BaseManager::Instance();
    sounds.PlayOneShot(
        change > 0 ? sounds.ingameEffect.plusOneBubbleSound : sounds.ingameEffect.minusBubbleSound, 0.65f);
    (change > 0 ? pfx_plusBall : pfx_tension)->Play();
}

// --- Boosters

bool LevelCannon::LoadBoostBubble(BoostType boostType, bool isEndless) {
    if (IsLoadingBooster() || Extensions::GetBoostBubbleId(boostType) < 0 ||
        (!HasLoadedBubble() && !HasWaitingBubble()))
        return false;
    boostLoadingState = BoostLoadingState::Start;
    selectedBoostType = boostType;
    isSelectedEndless = isEndless;
    Level().LockTouch(TouchLock::LoadingBooster);
    if (HasLoadedBubble())
        PutBoosterIn();
    return true;
}

void LevelCannon::LoadOrKeep(BoostType boostType, bool isOwned) {
    if (!LoadBoostBubble(boostType))
        BoostManager::Instance()->AddBoost(boostType, 1, true, ReasonLabel::Unknown, true, 0);
    else if (isOwned)
        UnusedPurchases::AddToCannon(boostType);
}

void LevelCannon::PutBoosterIn() {
    SetBoostBubble();
    BoostBubbleLoaded();
    if (isBeingThrown)
        return; // the character has one in his hand already, and this took its place
    const Ref<CharacterItem>& thrower = LevelCharacterManager::Instance()->selectedCharacter;
    const bool hasArrived = freeBoostImage->GetObject().IsActive();
    isBeingThrown = !hasArrived && thrower && thrower->SetPowerupAnim();
    if (!isBeingThrown)
        shakeEffect->Shake();
}

void LevelCannon::CatchBooster() {
    if (!isBeingThrown)
        return;                                                     // it was shot already
    const float flight = Level().view->IsCannonReady() ? 0 : 0.35f; // the player was in a hurry
    Level().view->ThrowLoaded(flight);
    Delay(flight, [this] {
        isBeingThrown = false;
        shakeEffect->Shake();
        LoadedBubbleChanged();
    });
}

void LevelCannon::SetBoostBubble() {
    boostLoadingState = BoostLoadingState::Creating;
    GiveBackLoadedBooster();
    if (isSelectedEndless)
        endlessBoosters.insert(Level().Play().LoadedBubble());
    ConvertToBoostBubble(Extensions::GetBoostBubbleId(selectedBoostType));
    GameplayAnimReporter::Instance()->PowerUpAdded();
    LevelNews::BoosterUsed(selectedBoostType);
}

void LevelCannon::GiveBackLoadedBooster() {
    const BoostType loaded = GetLoadedBubbleBoostType();
    if (endlessBoosters.erase(Level().Play().LoadedBubble()) || loaded == BoostType::None)
        return;
    UnusedPurchases::TakeFromCannon(loaded);
    BoostManager::Instance()->AddBoost(loaded, 1, false, ReasonLabel::Unknown, true, 0);
}

void LevelCannon::BubbleWasShot() {
    isBeingThrown = false;
    boostLoadingState = BoostLoadingState::Idle;
    const BubbleRef shot = Level().Play().Get()._lastHittedBubble;
    App().obscuredStore->Together([&] {
        UnusedPurchases::ShotFired();
        ExtraShots::UseUp();
        if (!endlessBoosters.erase(shot) && shot != NO_BUBBLE)
            UnusedPurchases::TakeFromCannon(Extensions::GetBoostOfBubble(Level().Play().board.Get(shot).ID));
    });
}

void LevelCannon::BoostBubbleLoaded() {
    boostLoadingState = BoostLoadingState::Loaded;
    Level().UnlockTouch(TouchLock::LoadingBooster);
}

void LevelCannon::ConvertToBoostBubble(int bubbleId) {
    if (bubbleId > 0)
        Level().Play().ConvertToBoostBubble(bubbleId);
}

void LevelCannon::ShowFreeRewardBubble(BoostType boostType, Action onComplete) {
    constexpr float SHOWN = 1, FLIGHT = 0.7f;
    const Ref<Object> image = &freeBoostImage->GetObject();
    const Vec3 start = image->Position();
    freeBoostImage->sprite = SpriteLoader::Instance()->GetBoostIconSprite(boostType);
    image->SetActive(true);
    Tween(image)
        .Move(Vec3(GetCannonPosition()), FLIGHT)
        .SetDelay(SHOWN)
        .SetEase(Ease::InCubic)
        .OnComplete([=, this, onComplete = std::move(onComplete)] {
            App().obscuredStore->Together(
                [&] { LoadOrKeep(boostType, UnusedPurchases::TakeChosenBooster(boostType)); });
            image->SetActive(false);
            image->SetPosition(start);
            if (onComplete)
                onComplete();
        });
}

} // namespace orbrush
