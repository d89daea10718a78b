#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// From one moment to another, both included: a season, an event.
struct DateInterval {
    DateTime start, end;

    DateInterval(DateTime start, DateTime end);
    /// Whole days, the last one included.
    DateInterval(int startYear, int startMonth, int startDate, int endYear, int endMonth, int endDate);

    bool Contains(DateTime value) const { return start <= value && value <= end; }
    bool IsLive() const; // on the trusted clock
};

} // namespace orbrush
