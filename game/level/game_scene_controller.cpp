#include "game/level/game_scene_controller.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/particles/particles.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/press_check.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/move_me.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/level/boosters/vertical_boost_button.h"
#include "game/level/ending/continue_ui.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/tween_me.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<GameSceneController> GAME_SCENE_CONTROLLER("GameSceneController");
} // namespace

void GameSceneController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GameSceneController, topPanel, bottomPanel, bottomBG);
    ORBRUSH_MEMBERS(m, GameSceneController, topHeaderCG, boostCanvasGroup);
    ORBRUSH_REQUIRED(m, GameSceneController, settingButton, boosterBar, boosterBag, hudCanvas);
    m.Add("levelUpButton", &GameSceneController::levelUpButton);
    ORBRUSH_REQUIRED(m, GameSceneController, scoreObj, birdCountObj);
    m.Add("scoreParticle", &GameSceneController::scoreParticle);
    ORBRUSH_REQUIRED(m, GameSceneController, scoreObjCenter, WinMenu, ContinueMenu, LoseMenu,
                     goldPinRewardingEffect, currentPinIcon);
    ORBRUSH_MEMBERS(m, GameSceneController, goldPinIcons, CoinGift, ArrowGift, BombGift, MagicGift, LifeGift);
    m.Add("GiftParentTransform", &GameSceneController::GiftParentTransform).Required();
    ORBRUSH_MEMBERS(m, GameSceneController, LifeDestination, rewardChestTransform, insideGift, GiftUIOverlay);
    m.Operation("QuitAndGoHome", &GameSceneController::QuitAndGoHome);
    m.Operation("QuitAndRestartGameUsingLife", &GameSceneController::QuitAndRestartGameUsingLife);
    m.Operation("NextLevel", &GameSceneController::NextLevel);
    m.Operation("RestartGameUsingLife", &GameSceneController::RestartGameUsingLife);
    m.Operation("CloseWinMenu", &GameSceneController::CloseWinMenu);
}

void GameSceneController::OnStarted() {
    if (!topPanel)
        return; // a scene that has only a score
    ShowTopPanel(false, false);
    ShowBottomPanel(false, false);
    EnableBottomPanel(true);
    if (ContinueMenu)
        ContinueMenu->Get<ContinueUI>()->LevelStarted();
}

void GameSceneController::OnEnabled() {
    ZibSingletonScene::OnEnabled();
    ZibEscape::Instance()->Add(this);
}

void GameSceneController::OnDisabled() {
    ZibSingletonScene::OnDisabled();
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

void GameSceneController::Escaped() {
    PauseRunningLevel();
}

/// Who leaves the game in the middle of a level finds it paused.
void GameSceneController::OnPause(bool paused) {
    ZibSingletonScene::OnPause(paused);
    if (paused)
        PauseRunningLevel();
}

/// Only while a finger could do it: what lies above the button has the game's time, and would never end.
void GameSceneController::PauseRunningLevel() {
    if (!canShowSettingPopup || !GameplayController::HasInstance() || AdvManager::IsAdRequestInProgress() ||
        PopupCanvas::Instance()->IsStoreOpen() || !settingButton || !CanPress(settingButton->GetObject()))
        return;
    const GameplayController& level = *GameplayController::Instance();
    if (!level.gamePaused && !level.gameEnded)
        settingButton->Click();
}

// --- Panels

void GameSceneController::ShowPanel(bool show, const Ref<TweenMe>& panel, bool& isActive) {
    if (show == std::exchange(isActive, show))
        return;
    if (show)
        panel->Show();
    else
        panel->CloseDisable();
}

void GameSceneController::ShowTopPanel(bool show, bool tween) {
    if (tween)
        ShowPanel(show, topPanel, isTopPanelActive);
    else
        topPanel->GetObject().SetActive(show);
}

void GameSceneController::ShowBottomPanel(bool show, bool tween) {
    if (tween)
        ShowPanel(show, bottomPanel, isBottomPanelActive);
    else
        bottomPanel->GetObject().SetActive(show);
}

void GameSceneController::ManageHud(bool showBottomPanel, bool showTopPanel, bool showScoreElements) {
    ShowBottomPanel(showBottomPanel, true);
    ShowTopPanel(showTopPanel, true);
    scoreObj->SetActive(showScoreElements);
}

void GameSceneController::EnableBottomPanel(bool enable) {
    bottomBG->interactable = enable;
    settingButton->interactable = enable;
    canShowSettingPopup = enable;
    EnableBoostButtons(enable);
    if (!enable)
        boosterBag->Fold(); // which the player no longer could
}

void GameSceneController::EnableBoostButtons(bool enable) {
    if (boostCanvasGroup)
        boostCanvasGroup->interactable = enable;
}

void GameSceneController::EnableBottomPanelRaycast(bool enable) {
    bottomBG->blocksTouches = enable;
}

void GameSceneController::SetTopHeaderAlpha(float alpha) {
    constexpr float FADE_TIME = 0.2f;
    if (!topHeaderCG || (topHeaderCG->alpha == alpha && !headerFade.IsRunning()))
        return;
    headerFade.Cancel();
    headerFade =
        Tween(this)
            .Value(topHeaderCG->alpha, alpha, FADE_TIME, [this](float now) { topHeaderCG->alpha = now; })
            .SetRealTime();
}

void GameSceneController::ShowGoldPinRewardingEffectInternal(int currentLevel) {
    constexpr float SHOWN = 1.25f; // seconds: one comes with every level, and play waits for it
    currentPinIcon->sprite = goldPinIcons.at(size_t(currentLevel));
    goldPinRewardingEffect->GetObject().SetActive(true);
    goldPinRewardingEffect->Show();
    Delay(SHOWN, [this] { goldPinRewardingEffect->Close(); });
}

Ref<Object> GameSceneController::GetBoostButtonRectTransform(BoostType boostType) const {
    const size_t slot = boostType == BoostType::Magic           ? 0
                        : boostType == BoostType::ThunderBubble ? 1
                        : boostType == BoostType::Bomb          ? 2
                                                                : 3;
    return &boosterBar->GetObject().Child(slot);
}

Vec3 GameSceneController::UnlockedBoosterPosition(BoostType boostType, Object*) {
    const Ref<Object> button = GetBoostButtonRectTransform(boostType);
    boosterBag->Unfold();
    App().layout.Rebuild(boosterBar->GetObject());
    boosterBar->SetEnabled(false);
    return Vec3(button->ToWorld(button->LocalRect().Center()));
}

// --- The menus at the end of a level

void GameSceneController::ShowContinueMenu(bool show) {
    ContinueMenu->Get<ContinueUI>()->ShowUI(show);
    ManageHud(!show, true, !show || GlobalData::IsBonusWorldLevel(-1));
}

void GameSceneController::ShowLoseMenu(bool show) {
    LoseMenu->SetActive(show);
    ManageHud(false, true, false);
}

void GameSceneController::ShowWinMenu(bool show) {
    WinMenu->SetActive(show);
    ManageHud(false, false, true);
}

void GameSceneController::PauseGame(bool isGamePased) {
    GameplayController::Instance()->OnGamePause(isGamePased);
    settingButton->interactable = canShowSettingPopup = !isGamePased;
}

// --- Gifts

Ref<MoveMe> GameSceneController::MoverOf(GiftType type) const {
    switch (type) {
    case GiftType::LIFE:
        return LifeGift;
    case GiftType::BOMB:
        return BombGift;
    case GiftType::COLORFUL:
        return MagicGift;
    case GiftType::ARROW:
        return ArrowGift;
    default:
        return CoinGift;
    }
}

/// From the first moment on it is in the store: whoever leaves the level before it lands finds it on the map.
void GameSceneController::GiveGift(const GiftReward& gift, bool isLast, bool inGameTreasureReward) {
    std::vector<GiftReward> kept = {gift};
    PendingGifts::Keep(kept);
    const Ref<MoveMe> mover = MoverOf(gift.type);
    if (!mover)
        return GiftLanded(kept[0], isLast);
    if (isLast && GiftUIOverlay)
        GiftUIOverlay->SetActive(true);
    Object& copy = *mover->GetObject().Copy(&*GiftParentTransform);
    const Ref<MoveMe> item = copy.Get<MoveMe>();
    if (mover == CoinGift && gift.type != GiftType::GEMS)
        item->SetPicture(ZibGiftExtensions::GiftIcon(gift.type));
    item->destination = &copy; // it grows and shrinks where it stands
    if (inGameTreasureReward) {
        if (insideGift)
            insideGift->SetActive(false);
        copy.GetOrAdd<LayoutElement>().ignoreLayout = true;
        if (rewardChestTransform)
            copy.SetPosition(rewardChestTransform->Position());
        item->destination = GiftParentTransform;
    }
    if (gift.type == GiftType::LIFE && LifeDestination)
        item->destination = LifeDestination;
    item->Show(
        gift.quantity, [=, this, kept = kept[0]] { GiftLanded(kept, isLast); }, false);
}

void GameSceneController::GiftLanded(const GiftReward& gift, bool isLast) {
    if (onGameWonChestGiftOpened)
        onGameWonChestGiftOpened();
    App().obscuredStore->Together([&] {
        if (PendingGifts::Take(gift))
            GiftManager::Instance()->GiveGift(gift);
    });
    if (isLast && GiftUIOverlay)
        GiftUIOverlay->SetActive(false);
}

} // namespace orbrush
