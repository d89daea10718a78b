#include "game/level/aim/level_aim.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/object/component_type.h"
#include "engine/ui/touch_area.h"
#include "game/board/level_play.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/canon.h"
#include "game/core/store/setting.h"
#include "game/economy/app_config.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_play_monitor.h"
#include "game/level/level_stage.h"
#include "game/progress/global_data.h"
#include "game/progress/level_up_monitor.h"
#include "game/ui/settings/aim_setting.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<LevelAim> LEVEL_AIM("LevelAim");

constexpr float BARREL_REST = 0.6f; // seconds until the barrel stands up again
constexpr float HURRIED_LOADING = 0.1f;
constexpr float FADED_HEADER = 0.2f;

/// From one direction to another, in degrees; to the left is above 0.
float GetSignedAngle(Vec2 from, Vec2 to) {
    const float lengths = from.Length() * to.Length();
    if (lengths < 1e-15f)
        return 0;
    const float angle = std::acos(Clamp((from.x * to.x + from.y * to.y) / lengths, -1, 1)) / DEGREES;
    return from.x * to.y - from.y * to.x >= 0 ? angle : -angle;
}

} // namespace

void LevelAim::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, LevelAim, upperTouchArea, lowerTouchArea, swapBubbleArea);
    ORBRUSH_REQUIRED(m, LevelAim, shootArrow, barrel);
    m.Add("reboundAimHelper", &LevelAim::reboundAimHelper);
}

bool LevelAim::TapToShoot() {
    return !ZibSetting::HasUserSetting() || ZibSetting::Instance()->userSetting.tapToShoot;
}

void LevelAim::OnStarted() {
    AimingController::OnAimSettingUpdate.Add(this, &LevelAim::OnAimSettingUpdate);
}

void LevelAim::OnStep() {
    if (!Level().HasPlay())
        return;
    if (App().input.Touches().empty())
        hasSwapped = false;
    const bool isCannonReady = Level().view->IsCannonReady();
    if (isCannonReady && !wasCannonReady)
        LoadingBubbleReached();
    wasCannonReady = isCannonReady;
    if (isTouchBeganFromCannonBottom && App().clock.realTime - touchDownTime > AIM_ANIMATION_DELAY)
        StartAim(lowerTouchArea, touchLastPos);
}

// --- What the fingers do

void LevelAim::ReadTouches() {
    const std::vector<Touch>& touches = App().input.Touches();
    if (!Level().IsGameTouchActive() || touches.empty() || Level().Play().LoadedBubble() == NO_BUBBLE)
        return;
    for (const Touch& touch : touches) {
        if (App().pointers.BeganOnControl(touch.finger))
            continue;
        Level().view->HurryCannon(HURRIED_LOADING);
        if (!Level().view->IsCannonReady())
            return;
        const Vec2 at = Camera::Main()->PixelsToWorld(touch.position);
        switch (touch.phase) {
        case TouchPhase::Began:
            hasSwapped = false;
            return TouchBegan(at, touch.finger);
        case TouchPhase::Moved:
            return TouchMoved(at, touch.finger);
        case TouchPhase::Ended:
            return TouchEnded(at, touch.finger);
        case TouchPhase::Cancelled:
            CancelAim();
            return OnAimSettingUpdate();
        case TouchPhase::Stationary:
            break;
        }
    }
}

void LevelAim::TouchBegan(Vec2 touch, int finger) {
    if (hasSwapped || App().pointers.IsOverUi(finger) || !Level().IsGameTouchable())
        return;
    const Ref<TouchArea> area = TouchArea::At(touch);
    if (area == upperTouchArea) {
        StartAim(area, touch);
        touchDownTime = App().clock.realTime;
    } else if (area == lowerTouchArea) {
        if (touchDownTime != 0)
            return;
        touchDownTime = App().clock.realTime;
        touchLastPos = touch;
        isTouchBeganFromCannonBottom = true;
    } else if (area) {
        hasSwapped = Level().cannon->CheckSwap(area);
    }
}

void LevelAim::StartAim(const Ref<TouchArea>& area, Vec2 touch) {
    isTouchBeganFromCannonBottom = false;
    lastTouchedArea = area;
    CancelDelays();
    Delay(AIM_ANIMATION_DELAY, [] { GameplayAnimReporter::Instance()->Aim(); });
    Delay(HIDE_TOP_HUD_DELAY, [this] { UpdateTopHud(); });
    if (TapToShoot()) {
        UpdateAim(touch);
        ShowAim();
    } else {
        usingArrow = true;
        targetUp = DirectionTo(touch);
    }
    Level().gameSceneController->EnableBottomPanelRaycast(false);
    swapBubbleArea->SetEnabled(false);
}

void LevelAim::TouchMoved(Vec2 touch, int finger) {
    // A finger may slide onto the field, or have been down before the bubble came.
    if (!usingArrow && !Level().Play().board.IsScrolling())
        TouchBegan(touch, finger);
    touchLastPos = touch;
    if (!Level().IsGameTouchable() || !displayingArrow || !usingArrow || !lastTouchedArea)
        return;
    if (lastTouchedArea->Contains(touch))
        UpdateAim(touch);
    else if (TapToShoot())
        CancelAim();
}

void LevelAim::TouchEnded(Vec2 touch, int finger) {
    const bool wasAiming = usingArrow && lastTouchedArea;
    const bool wasTap = touchDownTime != 0 && App().clock.realTime - touchDownTime < SHOOT_TOUCH_TIME_DIFF;
    const bool fromBelow = lastTouchedArea == lowerTouchArea;
    const bool isOverStart = lastTouchedArea && (lastTouchedArea->Contains(touch) ||
                                                 (fromBelow && swapBubbleArea->Contains(touch)));
    const bool canShoot = wasAiming && Level().IsGameTouchable() && !Level().cannon->IsLoadingBooster();
    ForgetTouch();
    if (TapToShoot()) {
        if (canShoot && isOverStart)
            ShootBubble(fromBelow ? Mirrored(touch) : touch);
        CancelAim();
    } else if (canShoot && wasTap) {
        ShootBubble(angle, touch);
    }
    if (canShoot)
        GameplayAnimReporter::Instance()->Normal();
}

/// The finger has left, or doesn't count any more.
void LevelAim::ForgetTouch() {
    CancelDelays();
    touchDownTime = 0;
    lastTouchedArea = nullptr;
    isTouchBeganFromCannonBottom = false;
    swapBubbleArea->SetEnabled(true);
    if (const Ref<GameSceneController>& scene = Level().gameSceneController) {
        scene->EnableBottomPanelRaycast(true);
        scene->SetTopHeaderAlpha(1);
    }
}

// --- The line

Vec2 LevelAim::DirectionTo(Vec2 touch) const {
    const Vec2 way = touch - Level().Play().Get().cannon;
    return way.Length() < 1e-5f ? Vec2() : way / way.Length();
}

Vec2 LevelAim::Mirrored(Vec2 touch) const {
    return {-touch.x, Level().Play().Get().cannon.y + DOWN_TOUCH_HEIGHT};
}

void LevelAim::UpdateAim(Vec2 touch) {
    if (TapToShoot()) {
        angle = Level().Play().GetAngle(lastTouchedArea == lowerTouchArea ? Mirrored(touch) : touch);
    } else {
        const Vec2 direction = DirectionTo(touch);
        angle = Clamp(angle + GetSignedAngle(targetUp, direction), LevelPlay::MIN_ROTATION_ANGLE,
                      LevelPlay::MAX_ROTATION_ANGLE);
        targetUp = direction;
    }
    if (displayingArrow)
        ShowAim();
}

/// Boosters, and all shots of the highest levels, have a short line that ends with a mark where they will
/// land.
void LevelAim::ChooseLength() {
    const bool isMarked = IsUsingAimBooster || Level().cannon->IsLoadedBubbleIsBoost();
    shootArrow->lengthNormal =
        isMarked ? ArrowController::MAX_ARROW_LENGTH : AppConfig::GetArrowLength(GlobalData::Level());
    shootArrow->lengthExtender = isMarked ? ArrowController::MAX_EXTENDER_LENGTH
                                          : AppConfig::GetArrowExtenderLength(GlobalData::Level());
    shootArrow->MarkLanding(shootArrow->lengthNormal == ArrowController::MAX_ARROW_LENGTH &&
                            Level().GameType() != GameType::Infinte);
}

void LevelAim::ShowAim() {
    usingArrow = displayingArrow = true;
    ChooseLength();
    shootArrow->ShowAim(Level().Play(), angle);
    barrel->RotateCanon(angle);
}

void LevelAim::HideAim() {
    usingArrow = displayingArrow = false;
    shootArrow->HideAim();
    barrel->ResetCanon(BARREL_REST);
}

void LevelAim::CancelAim() {
    if (!Level().HasPlay())
        return;
    const bool wasAiming = lastTouchedArea || displayingArrow;
    ForgetTouch();
    if (!wasAiming)
        return;
    HideAim();
    GameplayAnimReporter::Instance()->Normal();
}

void LevelAim::OnAimSettingUpdate() {
    if (!Level().HasPlay() || !Level().gameStarted)
        return;
    if (TapToShoot())
        CancelAim();
    else if (Level().IsGameActive() && Level().Play().LoadedBubble() != NO_BUBBLE)
        ShowAim();
}

void LevelAim::LoadingBubbleReached() {
    OnAimSettingUpdate();
    for (const Touch& touch : App().input.Touches())
        if (touch.IsDown() && !App().pointers.BeganOnControl(touch.finger))
            return TouchBegan(Camera::Main()->PixelsToWorld(touch.position), touch.finger);
}

/// Rows that reach up behind the header show through it while the player aims at them.
void LevelAim::UpdateTopHud() {
    const BubbleBoard& board = Level().Play().board;
    const float shownUpTo = board.Position().y + float(std::min(board.FirstHiddenRow() - 1, 0)) * ROW_PITCH;
    const bool reachesUp = shownUpTo > LevelStage::TopBarEdge();
    Level().gameSceneController->SetTopHeaderAlpha(
        reachesUp && Level().GameType() == GameType::Normal ? FADED_HEADER : 1);
}

// --- The shot

void LevelAim::ShootBubble(Vec2 target) {
    ShootBubble(Level().Play().GetAngle(target), target);
}

void LevelAim::ShootBubble(float shotAngle, Vec2 touchPoint) {
    LevelPlay& play = Level().Play();
    if (!play.CanShoot())
        return;
    angle = Clamp(shotAngle, LevelPlay::MIN_ROTATION_ANGLE, LevelPlay::MAX_ROTATION_ANGLE);
    if (reboundAimHelper)
        reboundAimHelper->SetActive(false);
    const bool isFireball = play.board.Get(play.LoadedBubble()).ID == BubbleIds::FIREBALL;
    barrel->RotateCanon(angle);
    barrel->Recoil();
    HideAim();
    play.ShootBubble(angle, touchPoint);
    Level().cannon->BubbleWasShot();

    BaseManager& sounds = *BaseManager::Instance();
    if (isFireball)
        sounds.PlayOneShot(sounds.sfxBoosts.fireball, 1);
    sounds.PlayVaried(sounds.ingameEffect.bubblethrow, 0.8f);
    GameplayAnimReporter::Instance()->Throw();
    LevelPlayMonitor::Instance()->BallShooted();
    LevelUpMonitor::Instance()->TryCounts();
}

} // namespace orbrush
