#include "game/core/time/interval.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/core/time/unbiased_time.h"

#include <cmath>

namespace orbrush {
namespace {

void ComplainInvalid(const std::string& start, const std::string& end) {
    ZibLog::Error("Invalid interval: (" + start + "," + end + ")");
}

} // namespace

Interval::Interval(int start, int end) : start(start), end(end) {
    if (end < start)
        ComplainInvalid(std::to_string(start), std::to_string(end));
}

Interval::Interval(double start, double end)
    : Interval(int(std::nearbyint(start)), int(std::nearbyint(end))) {}

int Interval::PickRandom() const {
    return App().random.Range(start, end + 1);
}

DateInterval::DateInterval(DateTime start, DateTime end) : start(start), end(end) {
    if (end < start)
        ComplainInvalid(FormatText(start), FormatText(end));
}

DateInterval::DateInterval(int startYear, int startMonth, int startDate, int endYear, int endMonth,
                           int endDate)
    : DateInterval(DateTime::Of(startYear, startMonth, startDate),
                   DateTime::Of(endYear, endMonth, endDate, 23, 59, 59)) {}

bool DateInterval::IsLive() const {
    return Contains(ZibUnbiasedTime::UtcNow());
}

} // namespace orbrush
