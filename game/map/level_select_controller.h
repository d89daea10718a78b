#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/pointer_events.h"
#include "game/core/singleton.h"
#include "game/core/unlock_levels.h"
#include "game/progress/map_messages.h"

#include <functional>
#include <limits>
#include <vector>

namespace orbrush {

class Camera;
class MapWorld;
class MapWorldManager;
class PreLevelPopUp;
class SelectLevel;
class SideMap;
class TouchScroller;
class ZibText;

/// The map: follows the finger with the camera, has the worlds near it loaded, moves the player's icon to the
/// level that was won, and opens a level's pop-up. Other scenes tell it beforehand what to do:
///
///     LevelSelectController::ShowPlayDialog(level);
///     ZibLoading::GoTo(Constants::Levels::MAP);
///
/// The map is up to 90000 units high. Whatever is seen stays near the world's origin, where places are exact:
/// when the camera has come far, the map is moved back under it (KeepOriginNear).
class LevelSelectController : public ZibSingletonScene<LevelSelectController>,
                              public MapMessages,
                              public IBeginDrag,
                              public IDrag {
public:
    static constexpr int MAXLEVEL = UnlockLevels::LAST_LEVEL;
    /// Units a second, as all lengths here are in world units.
    static constexpr float LEVEL_INDICATOR_SPEED = 1.7f;
    /// Above the last world, on tablets and phones.
    static constexpr float GATE_GAP_MAX = 15.5f, GATE_GAP_MIN = 12.5f;
    static constexpr float CAM_Y_OFFSET = 1; // the camera looks at what is that far above a level
    static constexpr float IPAD_GAP = 0, IPHONE_GAP = -1.1f;
    static constexpr float COMING_SOON_GAP = 1.8f; // above the last level
    static constexpr float MIN_MOVE_VISIBILITY_CHECK = 0.5f;
    static constexpr float MAX_CAM_MOVE_PER_FRAME = 0.5f;
    static constexpr float SCROLL_UNITS = 100; // of the scroller, to a unit of the world

    // --- While it is open. Other scenes ask through MapMessages.
    static bool& IsAchivement() { return Now().isAchivement; }  // the icon hurries
    static bool IsPlayPressed() { return Now().isPlayPressed; } // since the last level's pop-up
    static bool IsPlayerGreeted();                              // so that the next level may have its turn
    /// The player wants something else than the level that would open by itself.
    static void CancelAutoPlay() { NeedShowPlayDialog() = Now().isPlayPressed = false; }
    static bool& ReachedLastLevel() { return Now().reachedLastLevel; }
    static bool& FinishedSetup() { return Now().finishedSetup; }
    static bool& HasAnyExtraWorldToLoad() { return Now().hasAnyExtraWorldToLoad; } // near the camera
    /// How high and low the camera may go, from the present origin.
    static float& MaxCam() { return Now().maxCam; }
    static float& MinCam() { return Now().minCam; }

    static void OpenLatestLevel();
    /// Whenever the player leaves the map for a level or the home screen.
    static void ResetAllValue();
    static void EnableMapScrolling(bool enable);

    // --- Set in the scene
    Ref<MapWorldManager> worldManager;
    Ref<Object> MapCanvas; // scaled to the screen
    Ref<Object> standing;  // likewise; what stands on the map apart from its worlds is below it
    Ref<Object> comingSoonObject;
    Ref<PreLevelPopUp> preLevelPopup;
    Ref<ZibText> totalStars;
    Ref<Camera> mapScrollCamera;
    bool MAP_INDICATOR_AT_MAX = false;

    // --- Camera and worlds
    Ref<Camera> GetMapCamera() const { return mapScrollCamera; }
    /// For whoever has moved the camera by other means.
    void UpdateCamPosition(float y);
    void MoveCam(float y, bool checkLoading);
    bool IsWorldIdVisible(int worldId) const;
    float GetWorldPosition(int worldId) const;
    /// Of the camera above the map's foot, wherever the origin is.
    float Height() const;
    void SetMaxCam();
    void TotalStarsUpdated();

    // --- The player's icon
    void UpdateMapIconReferences(Ref<Object> mapIcon, Ref<Object> indicatorParent);
    void SetIconAtLevel();
    void MoveCameraToIndicator();
    Ref<Object> MapIcon() const { return squirrelIcon; }
    /// Whenever the icon was put on a level, without a walk.
    Signal<> IconPlaced;

    // --- An event's side map in the worlds' place (see SideMap)
    /// The camera goes no farther than its ends.
    void BeginAt(const Object& foot);
    void EndAt(const Object& top);
    void LookAt(float y);
    /// Has the side map offer its next level after some seconds.
    void OpenMaxLevelAuto(float delay);
    void CancelTween() { playPopup.Cancel(); }
    /// The next level's pop-up doesn't cover this: it opens when the thing is gone, or at a touch.
    void LetPass(Ref<Object> thing);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnScreenResized() override;
    void OnStep() override;
    void OnLateStep() override;
    // A drag belongs to the map, not to the button on which it began.
    void OnBeginDrag(PointerData&) override {}
    void OnDrag(PointerData&) override {}
    static void Describe(Members& members);

private:
    struct Visit {
        float maxCam = 500, minCam = 0;
        bool isAchivement = false, isPlayPressed = false, reachedLastLevel = false, finishedSetup = false;
        bool hasAnyExtraWorldToLoad = true;
    };
    static Visit& Now() { return App().Service<Visit>(); }
    static constexpr float NONE = std::numeric_limits<float>::lowest();
    static constexpr float FARTHEST = 500;        // from the origin, then the map is moved
    static constexpr int KEPT_WORLDS = 3;         // on each side of the camera
    static constexpr float LONGEST_WAY_BACK = 24; // on which the camera glides to the icon

    bool IsReady() const;
    void FitToScreen();
    void FollowScroller();
    bool IsAnyWorldMissing();
    void CheckWorldVisibility();
    bool IsWorldPositionVisible(float y, float extra) const;
    float Scale() const;
    int WorldAt(float y) const;
    void KeepOriginNear(float y);
    int OpeningLevel() const;

    void TakePlace();
    void TakePlaceAfterWin();
    void PutIconOn(const SelectLevel& button);
    bool IsAnythingPassing();
    void OpenQueuedLevel();
    void OpenLatest() { OpenLatestLevel(); }
    Routine RefreshIcon();
    Routine UnlockAnimation();
    Routine OpenGate();
    Routine MoveIcon();
    Routine HearWalk(double seconds);
    Routine AutoScroll();

    bool IsSideMap();
    void EnterSideMap(Ref<MapWorld> world);

    Ref<TouchScroller> myScroller;
    Ref<Camera> mainCamera;
    Ref<Object> squirrelIcon, playerIndicator;
    RoutineHandle iconRefresh;
    bool finishedPositioning = false, setCamPosOnlyOnce = false, gettingLevelAsync = false;
    bool isUnlockingAnimations = false, isAutoScrolling = false;
    Ref<MapWorld> mapWorld; // the side map
    TweenHandle playPopup;
    std::vector<Ref<Object>> passing;
    double passedAt = 0; // by then it must be
    bool sideMapNeeded = true, isSideMapInProgress = false;
    SideMap* sideMap = nullptr; // that this visit belongs to
    float lastCheckPosY = 0, maxCamDelta = -0.4f, visibilityDelta = 0;
    float prevY = NONE; // the scroller's place to which the camera went last
};

} // namespace orbrush
