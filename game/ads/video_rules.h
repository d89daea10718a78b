#pragma once

#include "game/economy/app_config.h"

#include <limits>

namespace orbrush {

/// Who is offered something for a video: whoever has come past the level from which there are videos and has
/// not spent more than that on the game, while there is one to watch.
struct VideoRules {
    // What is spent is counted in price tiers.
    static constexpr int FOR_ALL = std::numeric_limits<int>::max();
    static inline const TunedValue<int>&FOR_EXTRAS = AppConfig::REW_VIDEO_MAX_PURCHASE_AMOUNT,
                        &FOR_BOOSTERS = AppConfig::BOOSTER_REW_VIDEO_MAX_PURCHASE_AMOUNT;

    static bool CanOffer(int mostSpent);
    /// Already on that level.
    static bool CanOfferEarly(int mostSpent);
};

} // namespace orbrush
