#include "game/ui/popup/zib_loading.h"

#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/motion/animator/animator.h"
#include "game/core/log.h"
#include "game/core/scene_manager.h"
#include "game/core/time_scalor.h"
#include "game/services/constants.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/widgets/animation_event_listener.h"

namespace orbrush {
namespace {

const ComponentName<ZibLoading> ZIB_LOADING("ZibLoading");

// The states of animators/clouds.xml, and what they tell at their end.
constexpr const char *COVER = "StarAniamtion", *UNCOVER = "EndStarAnim";
constexpr int COVERED = 0;

struct OpeningScene {
    std::function<bool()> isReady;
};

} // namespace

void ZibLoading::Describe(Members& m) {
    Component::Describe(m);
    m.Add("content", &ZibLoading::content).Required();
    m.Add("animCtrl", &ZibLoading::animCtrl).Required();
    m.Add("animEventList", &ZibLoading::animEventList).Required();
    m.Add("raycastBlocker", &ZibLoading::raycastBlocker).Required();
}

void ZibLoading::Init() {
    Hide();
}

void ZibLoading::OnStarted() {
    App().pictures->Preload("cover");
    App().scenes.Loaded.Add(this, &ZibLoading::OnSceneLoaded);
    animEventList->onAnimationEvent.Add(this, &ZibLoading::OnSnowflakeAnimationEnd);
}

void ZibLoading::GoTo(int sceneBuildId) {
    if (HasInstance())
        Instance()->ShowLevelLoadingEffect(sceneBuildId);
    else
        ZibSceneManager::LoadSceneAsync(sceneBuildId);
}

/// Asked again on the way, it leads to the newer place.
void ZibLoading::ShowLevelLoadingEffect(int newSceneBuildId) {
    raycastBlocker->SetActive(true);
    App().clock.timeScale = TimeScalor::Instance()->CurrentTimeScale();
    sceneChange.Stop();
    isSnowflakeVisible = true;
    sceneBuildId = newSceneBuildId;
    animCtrl->speed = 1;
    animCtrl->Play(COVER);
}

void ZibLoading::OnStep() {
    constexpr float HURRY = 3;
    const std::vector<Touch>& touches = App().input.Touches();
    if (isSnowflakeVisible && !touches.empty() && touches.front().phase == TouchPhase::Began)
        animCtrl->speed = HURRY;
}

void ZibLoading::OnSnowflakeAnimationEnd(int animIndex) {
    if (animIndex == COVERED) {
        sceneChange = StartRoutine(ChangeScene(sceneBuildId.value()));
        return;
    }
    raycastBlocker->SetActive(false);
    isSnowflakeVisible = false;
    sceneBuildId.reset();
}

/// All waits are in real time: the new scene may begin with the game's time stopped.
Routine ZibLoading::ChangeScene(int buildIndex) {
    FrostOverlay::Instance()->ResetFrostOverlay(); // it must not go with the scene
    onSceneChangeRequested(buildIndex);
    KeepCovered(nullptr);
    const std::shared_ptr<SceneLoad> load = ZibSceneManager::LoadSceneAsync(buildIndex);
    co_await Until([load] { return load->isDone; });
    if (load->failed)
        ZibLog::Error("Scene " + std::to_string(buildIndex) + " can't be opened: the player stays");
    co_await RealSeconds(GetLevelLoadingDelay(buildIndex));
    const std::function<bool()>& isReady = App().Service<OpeningScene>().isReady;
    const double end = App().clock.realTime + LONGEST_WAIT;
    co_await Until([&isReady, end] { return !isReady || isReady() || App().clock.realTime > end; });
    if (buildIndex == Constants::Levels::MAP && !load->failed)
        co_await RealSeconds(MAP_DELAY);
    co_await NextFrame();
    co_await Until([end] { return App().screen->IsComplete() || App().clock.realTime > end; });
    animCtrl->Play(UNCOVER);
}

void ZibLoading::KeepCovered(std::function<bool()> untilReady) {
    App().Service<OpeningScene>().isReady = std::move(untilReady);
}

/// Pop-ups that were open have gone with the last scene.
void ZibLoading::OnSceneLoaded(Scene&, bool isAdded) {
    if (!isAdded)
        FrostOverlay::Instance()->ResetFrostOverlay();
}

float ZibLoading::GetLevelLoadingDelay(int scene) {
    switch (scene) {
    case Constants::Levels::MAP:
        return LOADING_DELAY_MAP;
    case Constants::Levels::GAME:
    case Constants::Levels::BONUS_WORLD_GAME:
        return LOADING_DELAY_GAME;
    case Constants::Levels::MENU:
    case Constants::Levels::CHRISTMAS_MENU:
        return LOADING_DELAY_MENU;
    default:
        return 0;
    }
}

} // namespace orbrush
