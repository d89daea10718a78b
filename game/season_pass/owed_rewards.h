#pragma once

#include "engine/reflect/describe.h"

#include <vector>

namespace orbrush {

/// A reward of the pass that was earned and never collected. It is the player's, unless another device of his
/// has had it.
struct OwedReward {
    int Season = 0, Tier = 0; // the season's number
    bool IsPaid = false;
    bool operator==(const OwedReward&) const = default;
    static void Describe(Members& members);

    static constexpr const char* PP_KEY = "PassManager.OwedRewards";
    /// Until it is known whose they are, also when the game ends first.
    static void Keep(const std::vector<OwedReward>& more);
    /// Asks for all that are kept. What is this device's flies in when the map is seen.
    static void PayAll();
};

} // namespace orbrush
