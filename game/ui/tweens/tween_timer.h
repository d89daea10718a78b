#pragma once

#include "engine/app/application.h"

#include <algorithm>

namespace orbrush {

/// How much of a run in game time is over.
class TweenTimer {
public:
    void Start(float newSeconds) {
        start = App().clock.gameTime;
        seconds = newSeconds;
    }
    float Elapsed() const { return std::min(float(App().clock.gameTime - start), seconds); }
    float Part() const { return IsOver() ? 1 : Elapsed() / seconds; }
    bool IsOver() const { return App().clock.gameTime - start >= seconds; }

private:
    double start = 0;
    float seconds = 0;
};

} // namespace orbrush
