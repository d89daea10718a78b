#include "tools/benchmark/level_times.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"
#include "game/core/scene_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"

#include <algorithm>
#include <chrono>
#include <vector>

namespace orbrush {

LevelTimes TimeLevel(int level) {
    constexpr int OPENING = 14 * 60, PLAYING = 30 * 60, BETWEEN_SHOTS = 2 * 60;
    Application app((ApplicationOptions()));
    StartToHome(app);
    GlobalData::SetCurrentLevel(level);
    LevelPlayerPrefs::SetUnlock(level);
    ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
    for (int frame = 0; frame < OPENING; ++frame)
        app.Step();

    std::vector<double> steps, pictures;
    const auto time = [](std::vector<double>& all, auto call) {
        const auto start = std::chrono::steady_clock::now();
        call();
        all.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    };
    for (int frame = 0; frame < PLAYING; ++frame) {
        if (frame % BETWEEN_SHOTS == 0 && GameplayController::HasInstance())
            GameplayController::Instance()->aim->ShootBubble(float(45 + frame * 7 % 90), {});
        time(steps, [&] { app.Step(); });
        time(pictures, [&] { app.screen->Draw(); });
    }
    for (std::vector<double>* all : {&steps, &pictures})
        std::sort(all->begin(), all->end());
    const size_t middle = PLAYING / 2, slow = PLAYING * 99 / 100;
    return {steps[middle], steps[slow], pictures[middle], pictures[slow]};
}

} // namespace orbrush
