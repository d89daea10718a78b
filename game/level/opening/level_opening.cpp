#include "game/level/opening/level_opening.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/economy/unlock_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/extra_shots.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/help/new_ball_helper.h"
#include "game/level/hud/level_hud.h"
#include "game/level/level_news.h"
#include "game/progress/global_data.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/widgets/moving_queue.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<LevelOpening> LEVEL_OPENING("LevelOpening");

// Seconds for a world unit of the camera's way
constexpr float PAN_PACE = 0.55f, PEEK_PACE = 0.7f;
constexpr float BEFORE_PAN = 0.5f, BEFORE_SIGNAL = 0.5f, SIGNAL_TIME = 2, BEFORE_HELP = 0.4f;
constexpr float SHOTS_TOLD = 1, PEEK_TIME = 2;

} // namespace

void LevelOpening::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelOpening, camera, readyGoText, wonShots, bottomBalls, greyBalls, newBallHelper);
}

void LevelOpening::Begin() {
    Level().LockTouch(TouchLock::Opening);
    Level().view->showsAllRows = true;
    SetCameraHeight(TopOfBoard());
    StartRoutine(LookAround());
}

/// The height from which the camera sees the board's upper rows, as it would see those of a small board.
float LevelOpening::TopOfBoard() const {
    const BubbleBoard& board = Level().Play().board;
    return std::max(board.Position().y - board.Space().topLimit + board.Space().boardAdjustment, 0.0f);
}

void LevelOpening::SetCameraHeight(float y) {
    const Vec3 place = camera->GetObject().Position();
    camera->GetObject().SetPosition({place.x, y, place.z});
}

Routine LevelOpening::LookAround() {
    co_await Until([] { return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden(); });
    isLookingAround = true;
    const float top = camera->GetObject().Position().y;
    camMoveTime = top * PAN_PACE;
    camMoveStartTime = App().clock.gameTime;
    co_await Seconds(BEFORE_PAN);
    if (top > 0) {
        camera->moveTo({0, 0, camera->GetObject().Position().z}, camMoveTime);
        co_await Seconds(camMoveTime);
    }
    isLookingAround = false;
    StartRoutine(GiveStartSignal());
}

void LevelOpening::OnStep() {
    const std::vector<Touch>& touches = App().input.Touches();
    // Even before the clouds part.
    isHurried |= !touches.empty() && touches.front().phase == TouchPhase::Began;
    if (!isLookingAround || Level().gamePaused || !isHurried)
        return;
    isLookingAround = false;
    StopRoutines();
    StartRoutine(GiveStartSignal());
}

Routine LevelOpening::GiveStartSignal() {
    constexpr float HURRY = 2.5f, LEAST = 0.5f, MOST = 3;
    GameplayAnimReporter::Instance()->GameStarting();
    if (const float height = camera->GetObject().Position().y; height > 0) {
        const float left = float(camMoveStartTime + BEFORE_PAN + camMoveTime - App().clock.gameTime);
        const float seconds = Clamp(left / HURRY, LEAST, MOST);
        camera->moveTo({0, 0, camera->GetObject().Position().z}, seconds);
        co_await Seconds(seconds);
    }
    SetCameraHeight(0);
    Level().view->showsAllRows = false;
    Level().cannon->SetEnableSpritePip(true);
    co_await Seconds(BEFORE_SIGNAL);

    readyGoText->SetActive(true);
    Level().gameSceneController->ShowTopPanel(true, true);
    Level().gameSceneController->ShowBottomPanel(true, true);
    bottomBalls->SetActive(true);
    float seconds = SIGNAL_TIME;
    LevelNews::StartSignal(seconds);
    if (ExtraShots::HasPrize()) { // the player sees who gives them
        wonShots->Show();
        co_await Seconds(SHOTS_TOLD);
        wonShots->CloseDisable();
    }
    if (const int won = ExtraShots::PutIntoNewLevel(); won > 0)
        Level().cannon->AddMoreBall(won, true);
    co_await Seconds(seconds);

    Level().gameStarted = true;
    greyBalls->SetActive(false);
    co_await Until(
        [] { return Level().view->IsCannonReady() && Level().gameSceneController->canShowSettingPopup; });
    co_await Seconds(BEFORE_HELP);
    // Whoever helps or gives something takes a lock of their own before this one is gone.
    newBallHelper->ShowLevelHelp([] {
        Level().boosters->LevelStarted();
        Level().UnlockTouch(TouchLock::Opening);
        if (GlobalData::Level() == UnlockManager::REBOUND_TUTORIAL_LEVEL)
            Level().aim->reboundAimHelper->SetActive(true);
    });
}

void LevelOpening::AwardPeekUp() {
    if (!isPeeking)
        StartRoutine(PeekUp());
}

Routine LevelOpening::PeekUp() {
    const float top = TopOfBoard(), seconds = top * PEEK_PACE, depth = camera->GetObject().Position().z;
    isPeeking = true;
    Level().LockTouch(TouchLock::Peek);
    Level().cannon->SetEnableSpritePip(false);
    Level().view->showsAllRows = true;
    camera->moveTo({0, top, depth}, seconds);
    co_await Seconds(seconds + PEEK_TIME);
    camera->moveTo({0, 0, depth}, seconds);
    co_await Seconds(seconds);
    SetCameraHeight(0);
    Level().view->showsAllRows = false;
    Level().cannon->SetEnableSpritePip(true);
    Level().UnlockTouch(TouchLock::Peek);
    isPeeking = false;
}

} // namespace orbrush
