#include "game/core/time/easter.h"

#include "game/core/time/interval.h"
#include "game/core/time/unbiased_time.h"

#include <iterator>
#include <utility>

namespace orbrush {
namespace {

/// Month and day, from 2020 on.
constexpr int FIRST_YEAR = 2020;
constexpr std::pair<int, int> EASTER_SUNDAYS[] = {{4, 12}, {4, 4},  {4, 17}, {4, 9},  {3, 31},
                                                  {4, 20}, {4, 5},  {3, 28}, {4, 16}, {4, 1},
                                                  {4, 21}, {4, 13}, {3, 28}, {4, 17}};

} // namespace

bool EasterDetector::IsEaster() {
    const int year = ZibUnbiasedTime::Today().Year(), index = year - FIRST_YEAR;
    if (index < 0 || index >= int(std::size(EASTER_SUNDAYS)))
        return false;
    const auto [month, day] = EASTER_SUNDAYS[index];
    const DateTime easter = DateTime::Of(year, month, day);
    return DateInterval(easter - TimeSpan::FromDays(10), easter + TimeSpan::FromDays(2)).IsLive();
}

} // namespace orbrush
