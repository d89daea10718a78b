// Where the player's icon stands on the map, and how it gets to the next level.

#include "engine/draw/camera.h"
#include "game/core/log.h"
#include "game/economy/unlock_manager.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/gate_opening.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/touch/touch_input.h"
#include "game/ui/touch/touch_scroller.h"
#include "game/ui/widgets/moving_queue.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float WALK_PAUSE = 0.2f, REST_PAUSE = 0.3f; // seconds before and after the walk
constexpr float SHORTEST_WALK = 0.4f, LONGEST_WALK = 4;
constexpr float LAST_LEAP = 0.15f;                        // of a walk that a tap ends
constexpr float STEP_BACK = 0.75f, STEP_BACK_TIME = 0.5f; // of the way to the level before; seconds
constexpr int STEPS_PER_STRIDE = 10;                      // of the way back to the icon
constexpr float STRIDE = 400;                             // in units of the scroller
constexpr float ARRIVED = 0.02f;                          // about a pixel

/// Neither a button nor a drag.
bool IsMapTapped() {
    // The order matters: only a touch that has ended lets the later tests run, and front() needs a
    // list that isn't empty.
    return ZibTouchInput::IsTouchEnded(0) && !ZibTouchInput::IsTouchVerticallyMoved(0) &&
           !App().pointers.BeganOnControl(App().input.Touches().front().finger);
}

// Also rejects the -1 that stands for "no new level".
bool IsLevel(int level) {
    return level >= 1 && level <= LevelSelectController::MAXLEVEL;
}

} // namespace

// A newly unlocked level wins, then the last one visited, then the highest unlocked. A last visit
// of 1 counts as none: with level 57 unlocked and nothing new, the map opens at 57.
int LevelSelectController::OpeningLevel() const {
    if (IsLevel(NewUnlockedLevel()))
        return NewUnlockedLevel();
    return !MAP_INDICATOR_AT_MAX && LastVisit() > 1 && IsLevel(LastVisit())
               ? LastVisit()
               : UnlockManager::MaxLevelUnlocked();
}

void LevelSelectController::UpdateMapIconReferences(Ref<Object> mapIcon, Ref<Object> indicatorParent) {
    squirrelIcon = mapIcon;
    playerIndicator = indicatorParent;
    if (finishedPositioning) // else the map's opening places it
        SetIconAtLevel();
}

void LevelSelectController::SetIconAtLevel() {
    iconRefresh.Stop();
    iconRefresh = StartRoutine(RefreshIcon());
}

Routine LevelSelectController::RefreshIcon() {
    Ref<SelectLevel> button;
    // Looks again each frame until the button exists, without asking for the level to be loaded;
    // the highest level is read afresh each time.
    while (!(button = worldManager->GetLevelButton(UnlockManager::MaxLevelUnlocked())))
        co_await EndOfFrame();
    PutIconOn(*button);
    if (!playerIndicator)
        ZibLog::Error("LevelSelectController.UpdatePlayerIcon(): playerIndicator is null");
}

void LevelSelectController::PutIconOn(const SelectLevel& button) {
    if (!squirrelIcon)
        return ZibLog::Error("LevelSelectController.UpdatePlayerIcon(): squirrelIcon is null");
    squirrelIcon->SetPosition(button.GetObject().Position());
    IconPlaced();
}

/// When the map opens: the icon onto its level, the camera to it.
void LevelSelectController::TakePlace() {
    if (NewUnlockedLevel() != -1)
        return TakePlaceAfterWin();
    // While a load is pending, further calls do nothing. The flag falls in the callback even when
    // no button came, so a later call can try again.
    if (std::exchange(gettingLevelAsync, true))
        return;
    worldManager->GetLevelAsync(OpeningLevel(),
                                [self = Ref<LevelSelectController>(this)](Ref<SelectLevel> button) {
                                    if (!self)
                                        return;
                                    self->gettingLevelAsync = false;
                                    if (!button)
                                        return;
                                    self->PutIconOn(*button);
                                    // Once only: a later call must not pull the camera back from
                                    // where the player has scrolled.
                                    if (!std::exchange(self->setCamPosOnlyOnce, true))
                                        self->MoveCam(button->GetObject().Position().y + CAM_Y_OFFSET, true);
                                    self->finishedPositioning = true;
                                });
}

/// The camera waits where the icon will arrive, or goes along with it into a new world.
void LevelSelectController::TakePlaceAfterWin() {
    if (!std::exchange(setCamPosOnlyOnce, true)) {
        // True for the first level of a world, such as WORLD_SIZE + 1. Clearing the flag again
        // lets each further call move the camera to where the icon is by then.
        if (NewUnlockedLevel() % MapWorldManager::WORLD_SIZE == 1) {
            setCamPosOnlyOnce = false;
            MoveCam(squirrelIcon->Position().y + CAM_Y_OFFSET, true);
        } else {
            worldManager->GetLevelAsync(
                NewUnlockedLevel(), [self = Ref<LevelSelectController>(this)](Ref<SelectLevel> button) {
                    if (self && button)
                        self->MoveCam(button->GetObject().Position().y + CAM_Y_OFFSET, true);
                });
        }
    }
    // MoveIcon sets the flag at its end. Until then finishedPositioning stays false, and
    // NewLevelShown isn't called.
    finishedPositioning = FinishedMoveSquirrelIcon();
    if (finishedPositioning)
        NewLevelShown();
}

bool LevelSelectController::IsPlayerGreeted() {
    return IsAchivement() || !ShowAdPopup::HasInstance() || ShowAdPopup::Instance()->CanMoveLevelIndicator();
}

// Puts the icon on the level last visited, then waits for the greeting, the gate and the walk, in
// this order. TakePlaceAfterWin learns of the end through FinishedMoveSquirrelIcon, so that is
// cleared first.
Routine LevelSelectController::UnlockAnimation() {
    isUnlockingAnimations = true;
    NeedUpdateMoveSquirrelIcon() = FinishedMoveSquirrelIcon() = false;
    // The clamped value is stored as well: a last visit of 0 becomes 1, a level that can be
    // loaded.
    const int from = LastVisit() = std::clamp(LastVisit(), 1, MAXLEVEL);
    worldManager->GetLevelAsync(from);
    co_await Until([this, from] { return worldManager->IsLevelLoaded(from); });
    if (const Ref<SelectLevel> last = worldManager->GetLevelButton(from))
        PutIconOn(*last);
    isUnlockingAnimations = false;

    co_await Until(IsPlayerGreeted);
    co_await OpenGate();
    co_await MoveIcon();
}

/// Into a new region leads a gate. The icon steps back for a look at it, and the camera stays with the icon.
Routine LevelSelectController::OpenGate() {
    const int region = UnlockManager::GetUnlockingGateRegion();
    if (region < 0 || MapMessages::IsGateOpened())
        co_return;
    const int lastLevel = UnlockManager::GateLevel(region) - 1;
    worldManager->GetLevelAsync(lastLevel);
    co_await Until([this, lastLevel] { return worldManager->IsLevelLoaded(lastLevel); });
    const Ref<MapWorld> world = worldManager->GetWorldFromId(MapWorldManager::GetWorldIdFromLevel(lastLevel));
    const Ref<GateOpening> gate = world->gate;
    if (!gate)
        co_return;
    // The step back isn't awaited, so the gate is told to open while the icon is still moving. An
    // icon without a MovingQueue stays where it is.
    if (const Ref<MovingQueue> legs = squirrelIcon ? squirrelIcon->Get<MovingQueue>() : nullptr)
        legs->moveTo(Lerp(world->GetLevel(lastLevel)->GetObject().Position(),
                          world->GetLevel(lastLevel - 1)->GetObject().Position(), STEP_BACK),
                     STEP_BACK_TIME);
    gate->Open();
    // A gate that vanishes ends the wait too; otherwise the walk would never come.
    co_await Until([gate] { return !gate || gate->IsOpen(); });
}

Routine LevelSelectController::MoveIcon() {
    auto canScroll = [] { return TouchScroller::Enabled(); };
    co_await Seconds(WALK_PAUSE);
    co_await Until(canScroll);
    ZibLog::Info("MovingIcon on map to: " + std::to_string(NewUnlockedLevel()));
    // With no valid level the walk is skipped, but the lines at the end still run, and whoever
    // waits for FinishedMoveSquirrelIcon goes on.
    if (const int level = NewUnlockedLevel(); IsLevel(level)) {
        worldManager->GetLevelAsync(level);
        co_await Until([this, level] { return worldManager->IsLevelLoaded(level); });
        const Ref<SelectLevel> button = worldManager->GetLevelButton(level);
        const Ref<MovingQueue> legs = squirrelIcon ? squirrelIcon->Get<MovingQueue>() : nullptr;
        if (button && legs) {
            const Vec3 to = button->GetObject().Position();
            const float way = (to - squirrelIcon->Position()).XY().Length();
            // The limits hold for the plain walk; the factors come after them. With DelayMulti()
            // at 1, a very long way takes 4 seconds, or about 1.33 for an achievement.
            const float time = Clamp(way / LEVEL_INDICATOR_SPEED, SHORTEST_WALK, LONGEST_WALK) *
                               PreLevelPopUp::DelayMulti() / (IsAchivement() ? 3 : 1);
            legs->moveTo(to, time);
            RoutineHandle hops = StartRoutine(HearWalk(time));
            const double arrival = App().clock.gameTime + time;
            // The end of the walk is told by the clock, from the same time that the move and the
            // sounds were given. A tap cuts the wait short.
            co_await Until([arrival] { return App().clock.gameTime >= arrival || IsMapTapped(); });
            if (App().clock.gameTime < arrival)
                legs->moveTo(to, LAST_LEAP);
            // After a tap the sounds would otherwise run on to the planned arrival.
            hops.Stop();
            if (BaseManager::HasInstance())
                BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxMap.arrival, 0.8f);
            co_await Seconds(REST_PAUSE);
            if (button && squirrelIcon)
                squirrelIcon->SetPosition(button->GetObject().Position()); // wherever a resized window has it
        }
    }
    co_await Until(canScroll);
    // Cleared only now, because the greeting and the length of the walk depend on it.
    IsAchivement() = false;
    FinishedMoveSquirrelIcon() = true;
}

/// Hop by hop, each a tone higher.
Routine LevelSelectController::HearWalk(double seconds) {
    constexpr double HOP = 0.16;
    if (!BaseManager::HasInstance())
        co_return;
    BaseManager& sounds = *BaseManager::Instance();
    // The hops are stretched to fill the walk: 1 second gives int(6.25) = 6 of about 0.167 seconds
    // each, and a walk shorter than HOP still gets one.
    const int hops = std::max(1, int(seconds / HOP));
    for (int hop = 0; hop < hops; ++hop) {
        sounds.PlayHigher(sounds.sfxMap.step, hop);
        co_await Seconds(seconds / hops);
    }
}

void LevelSelectController::MoveCameraToIndicator() {
    // Two scrolls at once would both add to the scroller's position.
    if (!isAutoScrolling && squirrelIcon)
        StartRoutine(AutoScroll());
}

/// From far away the camera leaps most of the way: gliding past a thousand levels would take minutes.
Routine LevelSelectController::AutoScroll() {
    isAutoScrolling = true;
    EnableMapScrolling(false);
    myScroller->Stop();
    const float target = squirrelIcon->Position().y + CAM_Y_OFFSET;
    if (const float way = target - mainCamera->GetObject().Position().y; std::abs(way) > LONGEST_WAY_BACK) {
        const int world = WorldAt(target);
        worldManager->GetLevelAsync(world * MapWorldManager::WORLD_SIZE);
        co_await Until([this, world] { return worldManager->IsWorldLoaded(world); });
        // copysign keeps the side the camera came from: with the target below, the start lies
        // above it.
        const float start = target - std::copysign(LONGEST_WAY_BACK, way);
        MoveCam(start, true);
        UpdateCamPosition(start);
        co_await Until([this] { return !IsAnyWorldMissing(); });
    }

    float& scrolled = myScroller->scrollPosition.y;
    const float way = target * SCROLL_UNITS - scrolled;
    // Ten steps for each full stride: 1000 units give 2 strides, so 20 steps of 50. Below 400
    // there are none, the division in the loop isn't reached, and the loop at the end covers the
    // way.
    const int steps = STEPS_PER_STRIDE * int(std::abs(way) / STRIDE);
    for (int step = 0; step < steps; ++step) {
        scrolled += way / float(steps);
        // Code moves the map here, so listeners such as ParallaxController are told by hand.
        TouchScroller::onMove(scrolled);
        co_await NextFrame();
    }
    // The camera may lag behind, or have to wait for a world.
    const float end = Clamp(target, MinCam(), MaxCam());
    // Writes the goal again each frame until the camera is there. It needs the clamped end: a
    // target outside the limits could keep this loop going for ever.
    do {
        scrolled = end * SCROLL_UNITS;
        co_await NextFrame();
    } while (std::abs(mainCamera->GetObject().Position().y - end) > ARRIVED);
    isAutoScrolling = false;
    EnableMapScrolling(true);
}

} // namespace orbrush
