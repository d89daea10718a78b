#pragma once

#include "engine/base/date_time.h"

#include <functional>

namespace orbrush {

/// Videos that are watched towards a pack, with a pause after each. They are counted in the player's saves,
/// whatever becomes of the screen that has shown them.
class VideoSeries {
public:
    constexpr VideoSeries(const char* watchedKey, const char* pauseTimer)
        : watchedKey(watchedKey), pauseTimer(pauseTimer) {}

    int Watched() const;
    TimeSpan PauseLeft() const; // zero or less: the next one may come
    /// One more was watched. The last one gives the pack in the same saved step, and the series begins anew.
    /// Tells whether it was the last.
    bool Add(int needed, const std::function<void()>& givePack) const;

private:
    static constexpr float PAUSE = 60; // seconds
    const char *watchedKey, *pauseTimer;
};

} // namespace orbrush
