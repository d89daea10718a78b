#pragma once

#include "game/tournament/tourney_records.h"

namespace orbrush {

/// Of all levels together.
inline int GetTotalStars(const CustomScore& score) {
    int total = 0;
    for (const auto& [level, stars] : score.Stars)
        total += stars;
    return total;
}

} // namespace orbrush
