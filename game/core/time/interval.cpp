#include "game/core/time/interval.h"

#include "game/core/log.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {

DateInterval::DateInterval(DateTime start, DateTime end) : start(start), end(end) {
    if (end < start)
        ZibLog::Error("Invalid interval: (" + FormatText(start) + "," + FormatText(end) + ")");
}

DateInterval::DateInterval(int startYear, int startMonth, int startDate, int endYear, int endMonth,
                           int endDate)
    : DateInterval(DateTime::Of(startYear, startMonth, startDate),
                   DateTime::Of(endYear, endMonth, endDate, 23, 59, 59)) {}

bool DateInterval::IsLive() const {
    return Contains(ZibUnbiasedTime::UtcNow());
}

} // namespace orbrush
