#pragma once

#include "engine/reflect/describe.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

/// What is played and what it brings: resources/settings/love_tale.json.
struct LoveTaleSettings {
    struct Gift {
        GiftType type = GiftType::UNKNOWN;
        int quantity = 1;
        static void Describe(Members& members);
    };
    std::vector<std::vector<int>> levels; // of the game, for each group the twelve of the tale
    std::vector<std::vector<Gift>> gifts; // at the end of each stage

    static const LoveTaleSettings& Instance();
    static void Describe(Members& members);
};

struct LoveTaleRewards {
    /// Each time other gifts: they are given once.
    static std::vector<GiftReward> GetLoveTaleStagesGifts(int stage);
};

} // namespace orbrush
