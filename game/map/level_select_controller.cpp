#include "game/map/level_select_controller.h"

#include "engine/draw/camera.h"
#include "game/core/string_lib.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/unlock_manager.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/map_ui.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/map/side_map.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/touch/touch_input.h"
#include "game/ui/touch/touch_scroller.h"
#include "platform/store/app_store.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<LevelSelectController> LEVEL_SELECT_CONTROLLER("LevelSelectController");

constexpr float HALF_WORLD = 21.5f;   // before the map is scaled
constexpr float LOWEST_VIEW = 22.15f; // likewise: how far below the middle of the first world one sees
constexpr float SIGHT_MARGIN = 6.5f;  // within which a world counts as seen already

} // namespace

void LevelSelectController::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, LevelSelectController, worldManager, MapCanvas, standing);
    ORBRUSH_MEMBERS(members, LevelSelectController, comingSoonObject, preLevelPopup, totalStars,
                    mapScrollCamera, MAP_INDICATOR_AT_MAX);
    members.Operation("OpenLatestLevel", &LevelSelectController::OpenLatest);
}

void LevelSelectController::ResetAllValue() {
    FinishedSetup() = UsingLevelUp() = IsSecondWitchAttack() = false;
}

void LevelSelectController::OpenLatestLevel() {
    LastVisit() = UnlockManager::MaxLevelUnlocked();
    ShowPlayDialog(LastVisit());
    Now().isPlayPressed = true;
}

/// On the other pages the map rests.
void LevelSelectController::EnableMapScrolling(bool enable) {
    const bool isElsewhere = MapUI::HasInstance() && !MapUI::Instance()->IsMapUIActive();
    TouchScroller::Enable(enable && !isElsewhere);
}

// --- Life

void LevelSelectController::OnCreated() {
    ZibSingletonScene::OnCreated();
    mainCamera = Camera::Main();
    myScroller = GetObject().Get<TouchScroller>();
    if (UnlockManager::MaxLevelUnlocked() == 1 && NewUnlockedLevel() == -1)
        LastVisit() = 1;
    HasAnyExtraWorldToLoad() = true;
    ZibLoading::KeepCovered([map = Ref<LevelSelectController>(this)] { return !map || map->IsReady(); });
}

/// Whether the player sees no hole where a world is still being loaded.
bool LevelSelectController::IsReady() const {
    const size_t count = worldManager->worlds.size(), least = SideMap::IsShown() ? 1 : 2;
    return count > 0 && (!HasAnyExtraWorldToLoad() || count >= least);
}

void LevelSelectController::OnEnabled() {
    myScroller->SetEnabled(true);
    EnableMapScrolling(true); // whatever the last visit has left
    Now().isPlayPressed = false;
    TouchScroller::EnableFlip() = true;
    if (preLevelPopup)
        preLevelPopup->Clean();
    FitToScreen();
    finishedPositioning = setCamPosOnlyOnce = gettingLevelAsync = isUnlockingAnimations = isAutoScrolling =
        false;
    if (!FinishedMoveSquirrelIcon())
        NeedUpdateMoveSquirrelIcon() = true; // the last walk was cut off
    FinishedSetup() = true;
    SetMaxCam();
    if (ZibLoading::HasInstance())
        ZibLoading::Instance()->Hide();
    LevelPlayerPrefs::TotalStarsUpdate.Add(this, &LevelSelectController::TotalStarsUpdated);
    TextStrings::LanguageChanged.Add(this, &LevelSelectController::TotalStarsUpdated);
    LevelPlayerPrefs::GetTotalStars(); // has them counted
    TotalStarsUpdated();
}

void LevelSelectController::OnDisabled() {
    StopRoutines();
    if (preLevelPopup)
        preLevelPopup->Clean();
    NeedShowPlayDialog() = false;
    CancelTween();
    LevelPlayerPrefs::TotalStarsUpdate.Remove(this, &LevelSelectController::TotalStarsUpdated);
    TextStrings::LanguageChanged.Remove(this, &LevelSelectController::TotalStarsUpdated);
}

void LevelSelectController::OnStep() {
    if (IsSideMap() || !FinishedSetup() || !squirrelIcon)
        return;
    if (NeedUpdateMoveSquirrelIcon())
        StartRoutine(UnlockAnimation());
    if (isUnlockingAnimations)
        return;
    if (!finishedPositioning)
        TakePlace();
    OpenQueuedLevel();
}

void LevelSelectController::OnLateStep() {
    if (finishedPositioning)
        FollowScroller();
    else // a finger that moves meanwhile must not make the map leap afterwards
        myScroller->scrollPosition = {0, mainCamera->GetObject().Position().y * SCROLL_UNITS};
}

void LevelSelectController::TotalStarsUpdated() {
    if (totalStars)
        totalStars->Set(ZibStringLib::getNumberString(LevelPlayerPrefs::GetTotalStars()));
}

void LevelSelectController::LetPass(Ref<Object> thing) {
    constexpr double LONGEST = 6; // seconds
    passing.push_back(thing);
    passedAt = App().clock.realTime + LONGEST;
}

bool LevelSelectController::IsAnythingPassing() {
    if (ZibTouchInput::IsTouch() || App().clock.realTime > passedAt)
        passing.clear();
    return std::ranges::any_of(passing, [](const Ref<Object>& thing) { return bool(thing); });
}

void LevelSelectController::OpenQueuedLevel() {
    // Who presses Play before anybody has greeted him is greeted afterwards.
    const bool isItsTurn = IsPlayerGreeted() || (IsPlayPressed() && !ShowAdPopup::IsPopUpOpen());
    if (!NeedShowPlayDialog() || !FinishedMoveSquirrelIcon() || !TouchScroller::Enabled() || !isItsTurn ||
        IsAnythingPassing() || App().Service<AppStore>().OpenSheet() || App().world.Find<RewardChest>() ||
        !GiftUI::HasLanded()) // these come first
        return;
    NeedShowPlayDialog() = Now().isPlayPressed = false;
    if (preLevelPopup && (!MapUI::HasInstance() || MapUI::Instance()->IsMapUIActive()))
        preLevelPopup->Show();
}

// --- The screen and the limits

void LevelSelectController::FitToScreen() {
    const float scale = ZibUILib::IPAD_RES / ViewPortRectManager::ShownRatio();
    MapCanvas->SetLocalScale({scale, scale, 1});
    standing->SetLocalScale(MapCanvas->LocalScale());
    myScroller->unitsPerPixel =
        SCROLL_UNITS * 2 * mainCamera->halfHeight / ViewPortRectManager::ShownSize().y;
    maxCamDelta = ZibUILib::LerpResolution(IPAD_GAP, IPHONE_GAP);
    visibilityDelta = HALF_WORLD * Scale() + mainCamera->halfHeight + MIN_MOVE_VISIBILITY_CHECK;

    const int world = MapWorldManager::GetWorldIdFromLevel(OpeningLevel());
    KeepOriginNear(GetWorldPosition(world));
    Vec3 place = mainCamera->GetObject().Position();
    place.y = GetWorldPosition(world);
    mainCamera->GetObject().SetPosition(place);
    MinCam() = GetWorldPosition(1) + mainCamera->halfHeight - LOWEST_VIEW * Scale() - ZibUILib::MAP_OFFSET;
}

/// Where the player's icon was in view it stays so, else the same part of the map does.
void LevelSelectController::OnScreenResized() {
    const float above = Height() / Scale(), middle = mainCamera->GetObject().Position().y;
    const bool isIconSeen =
        squirrelIcon && std::abs(squirrelIcon->Position().y - middle) < mainCamera->halfHeight;
    FitToScreen();
    SetMaxCam();
    MoveCam(isIconSeen ? squirrelIcon->Position().y + CAM_Y_OFFSET : GetWorldPosition(1) + above * Scale(),
            true);
    prevY = myScroller->scrollPosition.y;
}

void LevelSelectController::SetMaxCam() {
    const int last = MapWorldManager::GetWorldIdFromLevel(MAXLEVEL);
    const float t = std::min(ZibUILib::GetMyLerpResolution(), 1.0f);
    MaxCam() = GetWorldPosition(last) + (t < 0 ? GATE_GAP_MAX : Lerp(GATE_GAP_MAX, GATE_GAP_MIN, t));
}

float LevelSelectController::Scale() const {
    return MapCanvas->LocalScale().y;
}

float LevelSelectController::GetWorldPosition(int worldId) const {
    return float(double(worldId - 1) * MapWorldManager::WORLD_Y_SIZE * Scale() +
                 worldManager->GetObject().ToWorld().ty);
}

float LevelSelectController::Height() const {
    return mainCamera->GetObject().Position().y - GetWorldPosition(1);
}

/// Everything that is seen moves by whole worlds, and the camera with it.
void LevelSelectController::KeepOriginNear(float y) {
    if (std::abs(y) < FARTHEST)
        return;
    Object& tower = worldManager->GetObject();
    const float size = MapWorldManager::WORLD_Y_SIZE, worlds = std::round(y / (size * Scale()));
    const float way = -worlds * size * Scale();
    tower.SetLocalPosition(tower.LocalPosition() + Vec3{0, -worlds * size});
    for (size_t i = 0; i < standing->ChildCount(); ++i)
        standing->Child(i).SetLocalPosition(standing->Child(i).LocalPosition() + Vec3{0, -worlds * size});
    Object& camera = mainCamera->GetObject();
    camera.SetPosition(camera.Position() + Vec3{0, way});
    myScroller->MoveOrigin({0, way * SCROLL_UNITS});
    MinCam() += way;
    MaxCam() += way;
    lastCheckPosY += way;
    if (prevY != NONE)
        prevY += way * SCROLL_UNITS;
}

// --- The camera

void LevelSelectController::UpdateCamPosition(float y) {
    myScroller->scrollPosition.y = prevY = y * SCROLL_UNITS;
}

void LevelSelectController::MoveCam(float y, bool checkLoading) {
    myScroller->scrollPosition.y = y * SCROLL_UNITS;
    // On whole pixels: else buttons and ground would each be rounded by themselves, and tremble.
    const float pixels = ViewPortRectManager::ShownSize().y / (2 * mainCamera->halfHeight);
    const float height = std::round(Clamp(y, MinCam(), MaxCam()) * pixels) / pixels;
    Vec3 place = mainCamera->GetObject().Position();
    place.y = height;
    mainCamera->GetObject().SetPosition(place);
    if (checkLoading)
        HasAnyExtraWorldToLoad() = IsAnyWorldMissing();
    if (std::abs(height - lastCheckPosY) > MIN_MOVE_VISIBILITY_CHECK) {
        lastCheckPosY = height;
        CheckWorldVisibility();
    }
    TouchScroller::onMove(height);
}

void LevelSelectController::FollowScroller() {
    float& scrolled = myScroller->scrollPosition.y;
    if (scrolled == prevY)
        return;
    float wanted = Clamp(scrolled, MinCam() * SCROLL_UNITS, MaxCam() * SCROLL_UNITS);
    if (prevY != NONE)
        wanted = Clamp(wanted, prevY - MAX_CAM_MOVE_PER_FRAME * SCROLL_UNITS,
                       prevY + MAX_CAM_MOVE_PER_FRAME * SCROLL_UNITS);
    myScroller->scrollPosition = {0, wanted};
    TouchScroller::EnableFlip() = true;
    if (IsAnyWorldMissing()) { // nobody sees a gap: the map waits
        TouchScroller::EnableFlip() = false;
        scrolled = mainCamera->GetObject().Position().y * SCROLL_UNITS;
        TouchScroller::onMove(scrolled);
        return;
    }
    MoveCam(wanted / SCROLL_UNITS, false);
    prevY = wanted;
    if (FinishedMoveSquirrelIcon() && !isAutoScrolling) // these know places from the present origin
        KeepOriginNear(wanted / SCROLL_UNITS);
}

int LevelSelectController::WorldAt(float y) const {
    const float above = y - GetWorldPosition(1);
    return int(above / MapWorldManager::WORLD_Y_SIZE / Scale() + 0.5f) + 1;
}

/// Whether a world can be seen that isn't loaded. Those nearby are asked for.
bool LevelSelectController::IsAnyWorldMissing() {
    if (SideMap::IsShown())
        return false;
    bool isMissing = false;
    const int at = WorldAt(myScroller->scrollPosition.y / SCROLL_UNITS);
    for (int world = at - 1; world <= (MAP_INDICATOR_AT_MAX ? at : at + 1); ++world) {
        const int level = world <= 0 ? 1 : world * MapWorldManager::WORLD_SIZE;
        if (level > MapWorldManager::GetWorldIdFromLevel(MAXLEVEL) * MapWorldManager::WORLD_SIZE ||
            worldManager->IsLevelLoaded(level))
            continue;
        isMissing = isMissing || IsWorldIdVisible(world);
        worldManager->GetLevelAsync(level);
    }
    return isMissing;
}

bool LevelSelectController::IsWorldIdVisible(int worldId) const {
    return IsWorldPositionVisible(GetWorldPosition(worldId), 0);
}

bool LevelSelectController::IsWorldPositionVisible(float y, float extra) const {
    return isSideMapInProgress ||
           visibilityDelta + extra + SIGHT_MARGIN > std::abs(y - mainCamera->GetObject().Position().y);
}

/// Also lets worlds go that are far away: the player may scroll for hours.
void LevelSelectController::CheckWorldVisibility() {
    std::vector<int> far;
    const int at = WorldAt(mainCamera->GetObject().Position().y);
    for (auto& [id, world] : worldManager->worlds) {
        world->SetVisibility(IsWorldIdVisible(id));
        if (std::abs(id - at) > KEPT_WORLDS)
            far.push_back(id);
    }
    for (int id : far)
        worldManager->ForgetWorld(id);
    if (comingSoonObject && !comingSoonObject->IsActive())
        if (const Ref<SelectLevel> last = worldManager->GetLevelButton(MAXLEVEL)) {
            comingSoonObject->SetPosition({0, last->GetObject().Position().y + COMING_SOON_GAP});
            comingSoonObject->SetActive(true);
        }
}

} // namespace orbrush
