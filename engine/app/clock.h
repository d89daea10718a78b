#pragma once

namespace orbrush {

/// The game advances in whole steps, whatever the display does.
struct Clock {
    static constexpr double STEP = 1.0 / 60;

    double gameTime = 0; // scaled, stands while the game is stopped
    double realTime = 0; // since the start; goes on in the background
    float timeScale = 1;
    long frame = 0;

    float GameStep() const { return float(STEP * timeScale); }
    float RealStep() const { return float(STEP); }
};

} // namespace orbrush
