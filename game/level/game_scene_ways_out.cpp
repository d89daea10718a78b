// The ways out of a level: home, another try, the next one.

#include "game/level/game_scene_controller.h"

#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/pending_win.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

/// The game stands while the player thinks about it.
void Ask(Ref<GameSceneController> scene, ZibExitDialogUI::Content question, std::function<void()> onYes) {
    const bool wasPaused = GameplayController::Instance()->gamePaused;
    scene->PauseGame(true);
    question.button1Text = {TextStrings::Get(rowIds::ID_YES), [scene, onYes = std::move(onYes)] {
                                if (scene)
                                    onYes();
                            }};
    question.button2Text = TextStrings::Get(rowIds::ID_NO);
    question.otherwise = [scene, wasPaused] {
        if (scene && !wasPaused)
            scene->PauseGame(false);
    };
    ZibDialog::Instance()->ShowExitDialog(question);
}

} // namespace

void GameSceneController::QuitAndGoHome() {
    ShowQuitDialog([this] { GoToHomeScene(); });
}

void GameSceneController::QuitAndRestartGameUsingLife() {
    ShowRestartDialog([this] { RestartGameUsingLife(); });
}

/// Who leaves a level of the map loses the streak of won ones.
void GameSceneController::ShowQuitDialog(Action onQuit) {
    const auto quit = [onQuit = std::move(onQuit)] {
        GiveUp();
        onQuit();
        if (PlayedLevel::Now().Kind().IsOnTheWay())
            LevelPlayerPrefs::SetCurrentWinStreakToZero();
    };
    Ask(this,
        {.text = TextStrings::Get(rowIds::ID_EXIT_DIALOG), .title = TextStrings::Get(rowIds::ID_QUIT_LEVEL)},
        quit);
}

void GameSceneController::ShowRestartDialog(Action onRestart) {
    Ask(this,
        {.text = TextStrings::Get(rowIds::ID_LEVEL_RESTART_DESC_V2),
         .title = TextStrings::Get(rowIds::ID_RESTART),
         .showClose = true},
        std::move(onRestart));
}

/// A win that is still being shown is saved before. An event hears that its level was left.
void GameSceneController::LeaveFor(int scene) {
    PendingWin::Complete();
    PlayedLevel::End(LevelEnd::Left);
    ZibLoading::GoTo(scene);
}

void GameSceneController::GiveUp() {
    if (PlayedLevel::Now().Kind().IsOnTheWay())
        LevelNews::GivenUp(GlobalData::Level());
    ResetGoldPinRush();
}

/// Of the newest level. A look at it is no try, and costs nothing.
void GameSceneController::ResetGoldPinRush() {
    if (!GameplayController::Instance()->IsPlayingMaxUnlockedLevel() ||
        !LevelUpMonitor::Instance()->IsTryCounted() || GlobalData::Level() == GlobalData::MAX_LEVEL)
        return;
    GoldPinRushHandler::ResetGoldPinRush();
    LevelPlayerPrefs::SetGoldPinStatus(GlobalData::Level(), -1, true);
}

/// A level of an event is opened by the event alone: what was staked counts for one try.
void GameSceneController::RestartGameUsingLife() {
    if (!PlayedLevel::Now().Kind().IsOnTheWay())
        return GoToHomeScene();
    GiveUp();
    PlayedLevel::OpenAgain();
    LeaveFor(Constants::Levels::GAME);
}

void GameSceneController::GoToHomeScene() {
    BoostManager::Instance()->ClearSelectedBooster();
    LeaveFor(Constants::Levels::MAP);
}

void GameSceneController::GoToNextLevel() {
    MapMessages::LastVisit() = GlobalData::Level() + 1;
    BoostManager::Instance()->ClearSelectedBooster();
    PlayedLevel::Open(GlobalData::Level() + 1);
    LeaveFor(Constants::Levels::GAME);
}

bool GameSceneController::IsFastLevel() const {
    const std::vector<int>& fast = AppConfig::FastLevels;
    return std::ranges::find(fast, GlobalData::Level()) != fast.end() &&
           GlobalData::Level() + 1 == UnlockManager::MaxLevelUnlocked();
}

void GameSceneController::NextLevel() {
    if (std::exchange(IsNextLevelClicked, true))
        return;
    if (!PlayedLevel::Now().Kind().IsOnTheWay())
        return GoToHomeScene(); // where the event goes on
    if (IsFastLevel())
        return GoToNextLevel();
    // After the last level the map tells that more are to come; a card of that level would lie on top of it.
    if (GameplayController::Instance()->canPlayNextLevel && !MapMessages::NeedShowLevelsComplete())
        MapMessages::ShowPlayDialog(GlobalData::Level() + 1);
    GoToHomeScene();
}

} // namespace orbrush
