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

    /// Of the pictures since the last call: how many there were, and how long the slowest one took with its
    /// step, on the clock and of this thread's own work.
    std::string TakeTimes();

private:
    struct Times {
        double clock, work; // milliseconds
    };
    Window window;
    std::chrono::steady_clock::time_point due;
    std::vector<Times> pictures;
};

} // namespace orbrush
