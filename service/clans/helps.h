#pragma once

#include <cstdint>

namespace orbrush::service {

/// How often somebody has helped, in all and in the week of the last time.
struct Helps {
    int64_t week = 0, weekly = 0, total = 0;

    /// Weeks begin on Monday at midnight, UTC.
    static int64_t WeekOf(int64_t time) { return (time / 86400 + 3) / 7; }
    int64_t Weekly(int64_t now) const { return week == WeekOf(now) ? weekly : 0; }
    void Add(int64_t now) { *this = {WeekOf(now), Weekly(now) + 1, total + 1}; }
};

} // namespace orbrush::service
