#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// Videos that are watched towards a pack, with a pause after each. They are counted in the player's saves,
/// whatever becomes of the screen that has shown them.
class VideoSeries {
public:
    constexpr VideoSeries(const char* watchedKey, const char* pauseTimer)
        : watchedKey(watchedKey), pauseTimer(pauseTimer) {}

    int Watched() const;
    TimeSpan PauseLeft() const; // zero or less: the next one may come
    /// One more was watched. True: it was the last one, and the series begins anew.
    bool Add(int needed) const;

private:
    static constexpr float PAUSE = 60; // seconds
    const char *watchedKey, *pauseTimer;
};

} // namespace orbrush
