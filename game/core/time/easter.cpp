#include "game/core/time/easter.h"

#include "game/core/time/interval.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {
namespace {

/// By the Gregorian calendar, as Gauss and his successors count it.
DateTime EasterSunday(int year) {
    const int moonYear = year % 19, century = year / 100, rest = year % 100;
    const int leapShift = century / 4, moonShift = (8 * century + 13) / 25;
    const int moon = (19 * moonYear + century - leapShift - moonShift + 15) % 30;
    const int late = (moonYear + 11 * moon) / 319;
    const int weekday = (2 * (century % 4) + 2 * (rest / 4) - rest % 4 - moon + late + 32) % 7;
    const int month = (moon - late + weekday + 90) / 25;
    const int day = (moon - late + weekday + month + 19) % 32;
    return DateTime::Of(year, month, day);
}

} // namespace

bool EasterDetector::IsEaster() {
    const DateTime easter = EasterSunday(ZibUnbiasedTime::Today().Year());
    return DateInterval(easter - TimeSpan::FromDays(10), easter + TimeSpan::FromDays(2)).IsLive();
}

} // namespace orbrush
