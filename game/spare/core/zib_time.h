#pragma once

#include "engine/app/application.h"
#include "engine/base/date_time.h"

#include <cmath>

namespace orbrush {

/// Seconds since the start, and dates as milliseconds since 1970.
class ZibTime {
public:
    static float getTime(bool timeScaleIndependent) {
        return float(timeScaleIndependent ? App().clock.realTime : App().clock.gameTime);
    }
    static DateTime FromUnixTime(double unixMs) {
        return {DateTime::UNIX_EPOCH + std::llround(unixMs * TICKS_PER_MS), DateKind::Utc};
    }
    static double ToUnixTime(DateTime date) {
        return std::nearbyint(double(date.ToUtc().ticks - DateTime::UNIX_EPOCH) / TICKS_PER_MS);
    }

private:
    static constexpr double TICKS_PER_MS = TimeSpan::TICKS_PER_SECOND / 1000;
};

} // namespace orbrush
