#include "engine/app/main_loop.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/draw/screen.h"
#include "engine/draw/window.h"
#include "engine/input/window_input.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <thread>

namespace orbrush {
namespace {

using Span = std::chrono::duration<double>;

constexpr int MOST_STEPS = 6;           // what slow drawing has missed beyond that is dropped
constexpr double RELOAD_INTERVAL = 0.5; // between two looks for a screen that was saved
constexpr double CALM_AFTER = 1;        // seconds without a touch
constexpr double BACKGROUND_NAP = 0.05;

volatile std::sig_atomic_t wasTerminated = 0;

void BringForward(SDL_Window* window) {
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
}

/// Designers see what they save.
void ReloadChangedScreen(Application& application) {
    if (application.templates.ForgetChanged() && !application.world.Scenes().empty())
        application.scenes.Load(application.world.ActiveScene().name);
}

} // namespace

void RunInWindow(Application& application, Window& window) {
    for (int signal : {SIGTERM, SIGINT, SIGHUP})
        std::signal(signal, [](int) { wasTerminated = 1; });
    WindowInput reports(application.input, [&](Vec2 place) { return window.ToPicture(place); });

    auto before = std::chrono::steady_clock::now();
    double owed = 0, sinceReload = 0;
    Screen& screen = *application.screen;
    double lastTouch = 0;
    bool isFirst = true; // nobody should see how the first picture fills itself
    while (!application.IsQuitting() && !wasTerminated) {
        window.Poll([&](const SDL_Event& event) {
            if (event.type == SDL_QUIT)
                application.Quit();
            else if (reports.Handle(event))
                lastTouch = application.clock.realTime;
        });
        if (std::exchange(application.Service<DesktopCalls>().wantsToBeInFront, false))
            BringForward(window.Handle());
        application.Resize(window.WantedPicture());
        application.SetInBackground(window.IsLeft());

        const auto now = std::chrono::steady_clock::now();
        const double passed = Span(now - before).count();
        before = now;
        owed += passed;
        const int due =
            int(owed / Clock::STEP + 0.5); // a monitor's frames are never exactly as long as a step
        owed -= due * Clock::STEP;
        if (application.IsInBackground()) {
            for (int step = 0; step < due; ++step)
                application.Step(); // only real time goes on
            if (window.NeedsPicture())
                window.Show(screen.Draw());
            window.Wait(BACKGROUND_NAP);
            continue;
        }
        if (due == 0) {
            std::this_thread::sleep_for(Span(Clock::STEP - owed));
            continue;
        }
        const int steps = std::min(due, MOST_STEPS);
        application.input.ShareAmong(steps);
        for (int step = 0; step < steps; ++step)
            application.Step();
        const Pixels& picture = std::exchange(isFirst, false)
                                    ? screen.Draw()
                                    : screen.DrawInTime(application.clock.realTime > lastTouch + CALM_AFTER);
        window.Show(picture, screen.Painted());

        if ((sinceReload += passed) > RELOAD_INTERVAL) {
            sinceReload = 0;
            ReloadChangedScreen(application);
        }
    }
    application.End();
}

} // namespace orbrush
