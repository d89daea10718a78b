#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/tween.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/escape.h"

#include <functional>
#include <vector>

namespace orbrush {

class Button;
class Canvas;
class CanvasGroup;
class Image;
class LayoutGroup;
class MoveMe;
class Particles;
class PlaneTweener;
class TweenMe;
class VerticalBoostButton;
enum class BoostType;

/// What stands around the board of a level: its panels and counters, the menus at its end, the pause, and the
/// ways out.
class GameSceneController : public ZibSingletonScene<GameSceneController>, public IEscape {
public:
    using Action = std::function<void()>;

    // --- Set in the scene
    Ref<TweenMe> topPanel, bottomPanel;
    Ref<CanvasGroup> bottomBG, topHeaderCG, boostCanvasGroup;
    Ref<Button> settingButton;
    Ref<LayoutGroup> boosterBar;         // a button for each booster that goes into the cannon
    Ref<VerticalBoostButton> boosterBag; // which they lie in
    Ref<Canvas> hudCanvas, levelUpButton;
    Ref<Object> scoreObj, birdCountObj;
    Ref<Particles> scoreParticle; // around the score, when something has arrived there
    Ref<Object> scoreObjCenter;   // where points fly to
    Ref<Object> WinMenu, ContinueMenu, LoseMenu;
    Ref<PlaneTweener> goldPinRewardingEffect; // tells what the gold pins bring
    Ref<Image> currentPinIcon;
    std::vector<Picture> goldPinIcons; // by the streak

    // --- Gifts that are given in the level. All but the movers may be none.
    Ref<MoveMe> CoinGift, ArrowGift, BombGift, MagicGift, LifeGift; // copies of them fly
    Ref<Object> GiftParentTransform;                                // where they do
    Ref<Object> LifeDestination;
    Ref<Object> rewardChestTransform, insideGift; // the chest that they come from, and what is seen in it
    Ref<Object> GiftUIOverlay;                    // keeps touches away meanwhile
    Action onGameWonChestGiftOpened;              // whenever one has landed

    bool canShowSettingPopup = false; // the level can be paused now

    // --- Panels
    void ShowTopPanel(bool show, bool tween);
    void ShowBottomPanel(bool show, bool tween);
    void ManageHud(bool showBottomPanel, bool showTopPanel, bool showScoreElements);
    void EnableBottomPanel(bool enable);
    void EnableBoostButtons(bool enable);
    void EnableBottomPanelRaycast(bool enable);
    void SetTopHeaderAlpha(float alpha);
    void ShowGoldPinRewardingEffectInternal(int currentLevel);
    /// The place of a booster's button in the world, for who points at it: it can be seen now. From now on
    /// the buttons keep their places.
    Vec3 UnlockedBoosterPosition(BoostType boostType, Object* darkBGParent);
    Ref<Object> GetBoostButtonRectTransform(BoostType boostType) const;

    // --- The menus at the end of a level
    void ShowContinueMenu(bool show);
    void ShowLoseMenu(bool show);
    void ShowWinMenu(bool show);
    void CloseWinMenu() { GoToHomeScene(); }

    void PauseGame(bool isGamePased);

    // --- Gifts
    /// Shows it where it stands, or rising from the chest, and then hands it to the GiftManager.
    void GiveGift(const GiftReward& gift, bool isLast, bool inGameTreasureReward);

    // --- Ways out
    void QuitAndGoHome();
    void QuitAndRestartGameUsingLife();
    void RestartGameUsingLife();
    void GoToHomeScene();
    void GoToNextLevel();
    /// The win menu's button. Once.
    void NextLevel();
    bool IsFastLevel() const; // the next one follows at once, without the map

    /// The back key pauses a running level.
    void Escaped() override;

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnPause(bool paused) override;
    static void Describe(Members& members);

private:
    void PauseRunningLevel();
    static void ShowPanel(bool show, const Ref<TweenMe>& panel, bool& isActive);
    void ShowQuitDialog(Action onQuit);
    void ShowRestartDialog(Action onRestart);
    Ref<MoveMe> MoverOf(GiftType type) const;
    void GiftLanded(const GiftReward& gift, bool isLast);
    static void GiveUp();
    static void ResetGoldPinRush();
    static void LeaveFor(int scene);

    bool isTopPanelActive = false, isBottomPanelActive = false; // shown through their effects
    bool IsNextLevelClicked = false;
    TweenHandle headerFade;
};

} // namespace orbrush
