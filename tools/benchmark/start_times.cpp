#include "tools/benchmark/start_times.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"
#include "engine/ui/press_check.h"
#include "game/start/start_game.h"
#include "tools/benchmark/measure.h"

#include <algorithm>
#include <memory>

namespace orbrush {

StartTimes TimeStart() {
    constexpr double GIVEN_UP = 60000;
    StartTimes times{};
    std::unique_ptr<Application> app;
    double passed = Milliseconds([&] {
        app = std::make_unique<Application>(ApplicationOptions());
        StartGame(*app);
    });
    const auto canPlay = [&] {
        const Ref<Object> play = app->world.FindObject("Home/Menu/PlayButton");
        return play && CanPress(*play);
    };
    while (!canPlay() && passed < GIVEN_UP) {
        passed += std::max(1000 * Clock::STEP, Milliseconds([&] {
                               app->Step();
                               app->screen->Draw();
                           }));
        if (times.picture == 0)
            times.picture = passed;
    }
    times.play = passed;
    return times;
}

} // namespace orbrush
