#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <optional>

namespace orbrush {

class AnimationEventListener;
class Animator;

/// Every move between home, map and levels: clouds close over the screen, the scene changes behind them, and
/// they part when it is ready to be seen. A touch meanwhile makes them hurry.
///
///     ZibLoading::GoTo(Constants::Levels::MAP);
class ZibLoading : public ZibSingletonSafe<ZibLoading> {
public:
    /// Seconds.
    static constexpr float LOADING_DELAY_MAP = 0, LOADING_DELAY_GAME = 0, LOADING_DELAY_MENU = 0.2f;
    static constexpr float MAP_DELAY = 1;     // after the map has told that its worlds are there
    static constexpr float LONGEST_WAIT = 10; // then the screen is shown as it is

    Ref<Object> content; // the plain overlay
    Ref<Animator> animCtrl;
    Ref<AnimationEventListener> animEventList;
    Ref<Object> raycastBlocker; // keeps touches and the back key away meanwhile

    /// The build index, just before its load begins.
    Signal<int> onSceneChangeRequested;

    /// To another scene. Where there are no clouds, in a scene that is played by itself, it goes there at
    /// once.
    static void GoTo(int sceneBuildId);
    void ShowLevelLoadingEffect(int sceneBuildId);
    /// For a scene that isn't complete when it has been loaded: it stays covered until then.
    static void KeepCovered(std::function<bool()> untilReady);
    /// Whether no clouds cover the screen, nor are about to.
    bool IsSnowFlakeHidden() const { return !isSnowflakeVisible; }
    /// The scene to which the player is on the way; none once it is seen.
    std::optional<int> Destination() const { return sceneBuildId; }

    /// A plain overlay while somebody waits for the outside world.
    void Show() { content->SetActive(true); }
    void Hide() { content->SetActive(false); }

    void Init() override;
    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void OnSnowflakeAnimationEnd(int animIndex);
    void OnSceneLoaded(Scene& scene, bool isAdded);
    Routine ChangeScene(int buildIndex);
    static float GetLevelLoadingDelay(int scene);

    bool isSnowflakeVisible = false;
    std::optional<int> sceneBuildId;
    RoutineHandle sceneChange;
};

} // namespace orbrush
