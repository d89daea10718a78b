#pragma once

#include <limits>

namespace orbrush {

/// Who is offered something for a video: whoever has come past the level from which there are videos and has
/// not spent more than that on the game, while there is one to watch.
struct VideoRules {
    // What is spent is counted in price tiers.
    static constexpr int FOR_ALL = std::numeric_limits<int>::max(), FOR_EXTRAS = 500, FOR_BOOSTERS = 250;

    static bool CanOffer(int mostSpent);
    /// Already on that level.
    static bool CanOfferEarly(int mostSpent);
};

} // namespace orbrush
