#pragma once

#include "engine/draw/window.h"

#include <chrono>
#include <string>
#include <vector>

namespace orbrush {

class Application;

/// Lets a played game be watched in a real window, at its real pace, and tells how long its pictures take.
class WatchedGame {
public:
    explicit WatchedGame(PictureSize size);

    /// A step and its picture, once they are due.
    void Step(Application& application);

    /// Since the last call, or the program's start: the time that has passed, the number of pictures, and how
    /// long the slowest one took with its step, by this thread's own work and by the clock; and the work of
    /// all threads.
    std::string TakeTimes();

private:
    struct Times {
        double clock, work; // milliseconds
    };
    Window window;
    std::chrono::steady_clock::time_point due;
    double lapStart; // seconds since the machine's own start
    double lapWork = 0, lastTouch = 0;
    std::vector<Times> pictures;
};

} // namespace orbrush
