#pragma once

#include "engine/input/window_input.h"

#include <chrono>

namespace orbrush {

class Application;
class Window;

/// The game in its window: whole steps in real time, a picture after them. While the player is elsewhere only
/// real time goes on, but whatever becomes visible of the window is drawn.
class MainLoop {
public:
    MainLoop(Application& application, Window& window);
    /// What has happened meanwhile, what is due, and a short rest.
    void Turn();

private:
    void Read();
    void WaitInBackground(int dueSteps);
    void ReloadChangedScreen(double passed);

    Application& application;
    Window& window;
    WindowInput reports;
    std::chrono::steady_clock::time_point before;
    double owed = 0, sinceReload = 0, lastTouch = 0; // in seconds
    float shownScale = 0;                            // of the last picture's art
};

/// Until the game ends.
void RunInWindow(Application& application, Window& window);

} // namespace orbrush
