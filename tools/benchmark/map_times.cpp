/*
 * Scrolls the map with simulated flicks, once to time frames and once to see whether memory grows.
 * Both parts open the map the same way and then call Flick before each step, with a frame number
 * that alone decides what the finger does.
 */
#include "engine/app/memory.h"
#include "engine/draw/screen.h"
#include "engine/store/obscured_store.h"
#include "game/core/scene_manager.h"
#include "game/map/show_ad_popup.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/rows.h"

namespace orbrush {
namespace {

/// One flick every second, 20 steps long; up for two minutes, then down again.
void Flick(Application& app, int frame) {
    // Flicking up, the finger goes down at 900, moves 25 a step and lifts at 400 in step 20;
    // flicking down, it goes from 400 to 900. In steps 21 to 59 nothing touches the map.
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

void OpenMap(Application& app) {
    ShowAdPopup::OnlyAsk(std::set<MapStep>()); // nothing may lie over it
    StartToHome(app);
    app.obscuredStore->SetInt("MaxUnlockedLevel", 60);
    ZibSceneManager::LoadSceneAsync(Constants::Levels::MAP);
    for (int frame = 0; frame < 3 * 60; ++frame)
        app.Step();
    app.screen->Draw();
}

} // namespace

void TimeMap() {
    const OwnSaves saves;
    Application app(saves.Options());
    OpenMap(app);
    std::vector<double> frames;
    // A minute of steps, which is too short for Flick to turn round.
    for (int frame = 0; frame < 3600; ++frame) {
        Flick(app, frame);
        frames.push_back(Milliseconds([&] {
            app.Step();
            app.screen->DrawInTime();
        }));
    }
    Tell({"scrolling the map: a step and a picture", Middle(frames), "ms", "under 16 ms"});
    Tell({"the same: the slowest of a minute", Slowest(frames), "ms", "under 16 ms"});
}

void TimeMapMemory() {
    const OwnSaves saves;
    Application app(saves.Options());
    OpenMap(app);
    const auto scroll = [&](int seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            Flick(app, frame);
            app.Step();
            // Two pictures for each second of the game are enough here, as no time is taken.
            if (frame % 30 == 0)
                app.screen->Draw();
        }
    };
    // Once up and down before the first reading, so that what is loaded on the way doesn't count
    // as growth. The hour that follows is 15 such rounds and ends where it began.
    scroll(240);
    const double before = MegabytesInUse();
    scroll(3600);
    // Memory that shrank is told as 0.
    Tell({"memory gained in an hour on the map", std::max(0.0, MegabytesInUse() - before), "MB", "none"});
}

} // namespace orbrush
