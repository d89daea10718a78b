#include "tools/benchmark/map_times.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"
#include "engine/store/obscured_store.h"
#include "game/core/update_manager.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/ui/touch/touch_input.h"
#include "tools/benchmark/measure.h"

#include <algorithm>
#include <filesystem>
#include <stdlib.h>
#include <string>
#include <vector>

namespace orbrush {
namespace {

/// One flick every second, 20 steps long; up for a while, then down again.
void Flick(Application& app, int frame) {
    const int step = frame % 60;
    const bool isUp = frame / 7200 % 2 == 0;
    const float from = isUp ? 900.0f : 400.0f, way = (isUp ? -25.0f : 25.0f) * float(step);
    if (step == 0)
        app.input.TouchDown(0, {360, from});
    else if (step < 20)
        app.input.TouchMove(0, {360, from + way});
    else if (step == 20)
        app.input.TouchUp(0, {360, from + way});
}

} // namespace

MapTimes TimeMap(int minutes) {
    std::string saves = (std::filesystem::temp_directory_path() / "orbrush-benchmark-XXXXXX").string();
    ApplicationOptions options;
    options.saves = options.secrets = mkdtemp(saves.data());
    Application app(options);
    app.obscuredStore->SetInt("MaxUnlockedLevel", 60);
    GlobalData::LoadLevelData();
    ZibUpdateManager::Instance();
    ZibTouchInputDevice::Instance();
    app.templates.Make("start/Loaders");
    MapTimes times{};
    times.opening = Milliseconds([&] {
        app.scenes.Load("Map");
        while (!LevelSelectController::HasInstance() || LevelSelectController::HasAnyExtraWorldToLoad())
            app.Step();
        app.screen->Draw();
    });

    std::vector<double> frames;
    for (int frame = 0; frame < 3600; ++frame) {
        Flick(app, frame);
        frames.push_back(Milliseconds([&] {
            app.Step();
            app.screen->Draw();
        }));
    }
    std::sort(frames.begin(), frames.end());
    times.frame = frames[frames.size() / 2];
    times.slowestFrame = frames[frames.size() * 99 / 100];
    times.worstFrame = frames.back();

    auto scroll = [&](int seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            Flick(app, frame);
            app.Step();
            if (frame % 30 == 0)
                app.screen->Draw();
        }
    };
    scroll(240);
    const double before = MegabytesInUse();
    scroll(minutes * 60);
    times.megabytes = MegabytesInUse() - before;
    std::filesystem::remove_all(saves);
    return times;
}

} // namespace orbrush
