#include "game/level/gameplay_controller.h"

#include "engine/draw/pictures.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/log.h"
#include "game/core/time_scalor.h"
#include "game/economy/unlock_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/creatures/animals.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/ending/gold_pin_rush_banner_info.h"
#include "game/level/ending/level_defeat.h"
#include "game/level/ending/level_victory.h"
#include "game/level/game_scene_controller.h"
#include "game/level/hud/level_hud.h"
#include "game/level/hud/text_effects.h"
#include "game/level/items/event_items.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/level/level_stage.h"
#include "game/level/level_start.h"
#include "game/level/opening/level_opening.h"
#include "game/progress/global_data.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<GameplayController> GAMEPLAY_CONTROLLER("GameplayController");

} // namespace

GameplayController::GameplayController() = default;
GameplayController::~GameplayController() = default;

void GameplayController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GameplayController, view, aim, cannon, opening, hud, textEffects, boosters, items,
                     victory, defeat, gameSceneController);
}

LevelPlay& GameplayController::Play() const {
    if (!play)
        throw std::runtime_error("the level has not started");
    return *play;
}

GameType GameplayController::GameType() const {
    return GlobalData::IsBonusWorldLevel()      ? GameType::Infinte
           : GlobalData::IsCherryMonsterLevel() ? GameType::CherryMonster
                                                : GameType::Normal;
}

void GameplayController::OnStarted() {
    if (!view)
        return; // nothing to play on
    if (!StartLevel()) {
        PlayedLevel::End(LevelEnd::Killed); // the player hasn't left it: what was staked isn't lost
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_FILES_DAMAGED),
                                     .title = TextStrings::Get(rowIds::ID_WARNING),
                                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)}});
        return gameSceneController->GoToHomeScene();
    }
    view->Seen.Add(this, &GameplayController::OnBoardEvent);
    ZibExitDialogUI::Opened.Add(this, &GameplayController::WarnWhoLeaves);
    if (PlayedLevel::Now().Kind().IsOnTheWay())
        LevelNews::Begins(*play);
    view->Show(*play);
    LevelCharacterManager::Instance()->PickDragon();
    hud->ShowLevel();
    opening->Begin();
}

bool GameplayController::StartLevel() {
    GlobalData::LoadLevelData();
    const int level = GlobalData::Level();
    LevelStart start{.level = level, .seed = App().random.Next(), .space = LevelStage::Space()};
    if (GlobalData::IsValidLevel() && GlobalData::GetLevelConfig(level)) {
        if (PlayedLevel::Now().Kind().IsOnTheWay()) // else the first try on the map would be the second
            LevelUpMonitor::Instance()->LevelStarted(level);
        start.extraBalls = LevelUpMonitor::Instance()->GetExtraBalls(level);
        play = orbrush::StartLevel(start);
    }
    if (!play) {
        ZibLog::Error(std::to_string(level) + " current level data not found");
        return false;
    }
    LevelPlayMonitor::Instance()->LevelStarted(level, GlobalData::GetCurrentLevelMapped(),
                                               play->Get().remainBubbleShoot,
                                               PlayedLevel::Now().Kind().Name());
    LocalAnalytics::Instance()->ReportLevelPlay(level);
    play->board.IsHitByBubble = [](Vec2 shot) {
        const Ref<FlyingBird> bird = FlyingBird::Instance();
        return bird && bird->IsHitByBubble(shot);
    };
    return true;
}

/// A look at a level is no try, and costs nothing.
void GameplayController::WarnWhoLeaves(ZibExitDialogUI& dialog) {
    const bool isTry = LevelUpMonitor::Instance()->IsTryCounted();
    const std::optional<int> streak = GoldPinRushBannerInfo::StreakAtStake();
    if (isTry && !streak && LevelClearedInFirstAttempt())
        dialog.Warn(App().pictures->Find("stakes/gold_pin"),
                    TextStrings::Get(rowIds::ID_GOLD_PIN__LOSS_MESSAGE));
    if (isTry && streak)
        dialog.Warn(GoldPinRushBannerInfo::Shield(*streak), TextStrings::Get(rowIds::ID_GOLD_PIN_LOSS));
}

/// Touches come first: a shot moves in the very step in which the finger lets go.
void GameplayController::OnStep() {
    if (!play || !gameStarted || gamePaused)
        return;
    if (!gameEnded)
        aim->ReadTouches();
    play->Frame();
}

void GameplayController::OnBoardEvent(const BoardEvent& event) {
    if (event.kind == BoardEvent::Victory)
        victory->AnnounceVictory();
    else if (event.kind == BoardEvent::Defeat)
        defeat->AnnounceDefeated();
    else if (event.kind == BoardEvent::ItemCollected)
        LevelNews::ItemCollected(event.value);
    else if (event.kind == BoardEvent::BonusBirdHit)
        FlyingBird::Instance()->ShowBirdBrust();
    else if (event.kind == BoardEvent::AlmostThere &&
             play->Get().ballCounter > 0) // not on a board that begins small
        StartRoutine(SayAlmostThere());
}

/// When nothing else is praised any more.
Routine GameplayController::SayAlmostThere() {
    co_await Until([this] { return !textEffects->IsComboEffectVisible(); });
    if (IsGameActive())
        textEffects->ShowAlmostThereText();
}

void GameplayController::GameEnded(bool win) {
    LevelUpMonitor::Instance()->TryCounts();
    gameEnded = true;
    levelCleared = win;
    if (!win)
        cannon->SetEnableSpritePip(true);
    usedLevelUp = std::exchange(MapMessages::UsingLevelUp(), false);
    if (const Ref<AnimalWalk> walk = App().world.Find<AnimalWalk>())
        walk->GameOver();
}

bool GameplayController::IsGameAboutToWin() const {
    return play && play->Get().isGameAboutToWin;
}

/// A pause stops the game's time; what belongs to pop-ups runs on real time.
void GameplayController::OnGamePause(bool pause) {
    if (gamePaused == pause)
        return;
    gamePaused = pause;
    if (pause) {
        aim->CancelAim();
        TimeScalor::Instance()->StopTime();
    } else {
        TimeScalor::Instance()->StartTime();
        aim->OnAimSettingUpdate(); // a line that always shows is back
    }
    if (const Ref<FlyingBird> bird = FlyingBird::Instance())
        bird->OnGamePause(pause);
}

void GameplayController::OnDestroyed() {
    if (gamePaused && TimeScalor::HasInstance())
        TimeScalor::Instance()->StartTime(); // the next scene must not stand still
    if (LevelUpMonitor::HasInstance())
        LevelUpMonitor::Instance()->LevelLeft();
    if (view)
        view->Leave();
    ZibSingletonScene::OnDestroyed();
}

void GameplayController::LockTouch(TouchLock lock) {
    touchLocks |= 1u << unsigned(lock);
    TouchLocksChanged();
}

void GameplayController::UnlockTouch(TouchLock lock) {
    touchLocks &= ~(1u << unsigned(lock));
    TouchLocksChanged();
}

void GameplayController::TouchLocksChanged() {
    if (aim)
        IsGameTouchActive() ? aim->OnAimSettingUpdate() : aim->CancelAim();
    if (gameSceneController)
        gameSceneController->EnableBoostButtons((touchLocks & ~(1u << unsigned(TouchLock::BoosterPanel))) ==
                                                0);
}

bool GameplayController::IsPlayingMaxUnlockedLevel() const {
    return PlayedLevel::Now().Kind().IsOnTheWay() && GlobalData::Level() == UnlockManager::MaxLevelUnlocked();
}

bool GameplayController::LevelClearedInFirstAttempt() const {
    return IsPlayingMaxUnlockedLevel() && LevelUpMonitor::Instance()->GetPlayCount(GlobalData::Level()) == 1;
}

bool GameplayController::IsMinBallsArePlayed() const {
    return play && play->Get().ballCounter >= MIN_BALL_USED_BEFORE_BUTTON_VISIBIITY;
}

bool GameplayController::HasLoadedBoostBall(int id) const {
    return play && play->LoadedBubble() != NO_BUBBLE && play->board.Get(play->LoadedBubble()).ID == id;
}

} // namespace orbrush
