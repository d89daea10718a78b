#include "game/start/loader.h"

#include "engine/app/desktop_calls.h"
#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "game/core/logging_level.h"
#include "game/core/scene_manager.h"
#include "game/progress/level_player_prefs.h"
#include "game/screens/home_canvas.h"
#include "game/services/constants.h"
#include "game/start/managers.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/popup/zib_loading.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<Loader> LOADER("Loader");
// The first ones read files. The others are so light that the player need not wait a picture for each.
constexpr size_t HEAVY_GROUPS = 3, GROUPS_A_PICTURE = 6;
} // namespace

void Loader::Describe(Members& m) {
    Component::Describe(m);
    m.Add("logging", &Loader::logging);
    m.Add("progressBarFill", &Loader::progressBarFill).Required();
}

void Loader::OnCreated() {
    App().input.SetMultiTouch(false);
    GetObject().KeepAcrossScenes();
    App().Service<DesktopCalls>().isStarting = true; // until home has opened
    ZibLog::SetLoggingLevel(logging);
    ZibUILib::GetMyLerpResolution(true);
    StartManagers::StartFirst();
}

void Loader::OnStarted() {
    StartRoutine(StartGame());
}

Routine Loader::StartGame() {
    SetProgress(3, 0.75f);
    const RoutineHandle data = StartRoutine(LoadData());
    // To read the first data fills this step, whose routines are still to run; the scene opens in the next.
    co_await NextFrame();
    co_await NextFrame();
    co_await OpenScene(Constants::Levels::UILOADER);
    co_await OpenScene(Constants::Levels::UILOADERPOPUP);
    co_await Until(data);

    SetProgress(0.75f, 0.9f);
    co_await OpenScene(Constants::Levels::MenuScene());
    co_await Until([] { return !LevelPlayerPrefs::StarsUpdateInProgress(); });

    // Home begins when it is seen, so that nobody misses how it opens.
    SetProgress(0.25f, 1);
    LogInfo("[Time]: " + std::to_string(App().clock.realTime) + " ------- Home Scene Loaded End -------");
    const Ref<HomeCanvas> home = App().world.Find<HomeCanvas>();
    if (home)
        home->GetObject().SetActive(false);
    co_await NextFrame();
    ZibLoading::Instance()->Hide();
    if (home)
        home->GetObject().SetActive(true);
    for (int frame = 0; frame < 3; ++frame)
        co_await NextFrame();
    GetObject().Destroy();
}

Routine Loader::LoadData() {
    for (size_t group = 0; group < StartManagers::GroupCount(); ++group) {
        StartManagers::StartGroup(group);
        if (group < HEAVY_GROUPS || group % GROUPS_A_PICTURE == 0)
            co_await NextFrame();
        // Whoever writes scores that came from another device is left to finish.
        co_await Until([] { return !LevelPlayerPrefs::LevelScoreSyncInProgress(); });
    }
}

Routine Loader::OpenScene(int buildIndex) {
    const std::shared_ptr<SceneLoad> load = ZibSceneManager::LoadSceneAsync(buildIndex);
    co_await Until([load] { return load->isDone; });
}

// --- The bar

void Loader::SetProgress(float time, float progress) {
    barMove.Stop();
    barMove = StartRoutine(UpdateProgressBar(time, progress, BAR_WIDTH));
}

Routine Loader::UpdateProgressBar(float duration, float value, float maxValue) {
    const double start = App().clock.gameTime;
    const Vec2 from = progressBarFill->LocalRect().Size(), to{maxValue * value, from.y};
    for (float part = 0; part < 1; co_await NextFrame()) {
        part = std::min(float(App().clock.gameTime - start) / duration, 1.0f);
        progressBarFill->SetSize(Lerp(from, to, part));
    }
}

} // namespace orbrush
