#include "game/season_pass/pass_season.h"

namespace orbrush {

int PassSeason::LastDay() const {
    const PassSeason next = Next();
    return (DateTime::Of(next.year, next.month, 1) - TimeSpan::FromDays(1)).Day();
}

} // namespace orbrush
