#include "engine/app/main_loop.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/window.h"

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
constexpr double BACKGROUND_NAP = 0.05;
constexpr int ENOUGH_TO_GRASP = 100;                    // pixels of a window, both ways
constexpr double MOST_FOR_SPARE_TIME = Clock::STEP / 2; // of a turn that leaves some

volatile std::sig_atomic_t wasTerminated = 0;

/// The monitor on which it stood may be gone. Just after full screen its size may still be the monitor's.
void BringIntoView(SDL_Window* window) {
    SDL_Rect place{};
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    for (int display = 0; display < SDL_GetNumVideoDisplays(); ++display) {
        SDL_Rect room{}, seen{}; // no room on a monitor that was switched off
        SDL_GetDisplayUsableBounds(display, &room);
        if (SDL_IntersectRect(&place, &room, &seen) && std::min(seen.w, seen.h) >= ENOUGH_TO_GRASP)
            return;
    }
    SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
}

void BringForward(SDL_Window* window) {
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
    BringIntoView(window);
}

bool AsksForFullScreen(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN || event.key.repeat)
        return false;
    const SDL_Keysym& key = event.key.keysym;
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_ALT));
}

void ToggleFullScreen(SDL_Window* window) {
    const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    if (isFull)
        BringIntoView(window);
}

} // namespace

MainLoop::MainLoop(Application& application, Window& window)
    : application(application), window(window),
      reports(application.input, [&window](Vec2 place) { return window.ToPicture(place); }),
      before(std::chrono::steady_clock::now()) {}

void MainLoop::Read() {
    window.Poll([&](const SDL_Event& event) {
        if (event.type == SDL_QUIT)
            application.Quit();
        else if (AsksForFullScreen(event))
            ToggleFullScreen(window.Handle());
        else if (reports.Handle(event))
            lastTouch = application.clock.realTime;
    });
    DesktopCalls& calls = application.Service<DesktopCalls>();
    if (std::exchange(calls.wantsToBeInFront, false))
        BringForward(window.Handle());
    application.Resize(window.WantedPicture());
    application.SetInBackground(window.IsLeft() && !calls.isStarting);
}

void MainLoop::Turn() {
    Read();
    const auto now = std::chrono::steady_clock::now();
    const double passed = Span(now - before).count();
    before = now;
    owed += passed;
    const int due = int(owed / Clock::STEP + 0.5); // a monitor's frames are never exactly as long as a step
    owed -= due * Clock::STEP;
    if (application.IsInBackground())
        return WaitInBackground(due);
    if (due == 0)
        return std::this_thread::sleep_for(Span(Clock::STEP - owed));

    const int steps = std::min(due, MOST_STEPS);
    application.input.ShareAmong(steps);
    for (int step = 0; step < steps; ++step)
        application.Step();
    Screen& screen = *application.screen;
    const float scale = application.pictures->Scale();
    const Pixels& picture =
        std::exchange(shownScale, scale) != scale // all is read anew: nobody should see how it fills itself
            ? screen.Draw()
            : screen.DrawInTime(application.clock.realTime > lastTouch + Screen::CALM_AFTER);
    window.Show(picture, screen.Painted());
    if (Span(std::chrono::steady_clock::now() - now).count() < MOST_FOR_SPARE_TIME)
        application.templates.UseSpareTime();
    ReloadChangedScreen(passed);
}

void MainLoop::WaitInBackground(int dueSteps) {
    for (int step = 0; step < dueSteps; ++step)
        application.Step();
    if (window.NeedsPicture())
        window.Show(application.screen->Draw());
    window.Wait(BACKGROUND_NAP);
}

/// Designers see what they save.
void MainLoop::ReloadChangedScreen(double passed) {
    if ((sinceReload += passed) < RELOAD_INTERVAL)
        return;
    sinceReload = 0;
    if (application.templates.ForgetChanged() && !application.world.Scenes().empty())
        application.scenes.Load(application.world.ActiveScene().name);
}

void RunInWindow(Application& application, Window& window) {
    for (int signal : {SIGTERM, SIGINT, SIGHUP})
        std::signal(signal, [](int) { wasTerminated = 1; });
    for (MainLoop loop(application, window); !application.IsQuitting() && !wasTerminated;)
        loop.Turn();
    application.End();
}

} // namespace orbrush
