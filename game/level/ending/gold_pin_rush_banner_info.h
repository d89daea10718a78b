#pragma once

#include "engine/draw/picture.h"

#include <optional>
#include <string>

namespace orbrush {

/// How a streak of gold pins is told of at the end of a level: by a shield of bronze, silver or gold.
struct GoldPinRushBannerInfo {
    static Picture Shield(int streak);
    static std::string GetName(int streak);
    /// The one that the played level can cost, where it brings boosters.
    static std::optional<int> StreakAtStake();
};

} // namespace orbrush
