#pragma once

#include "game/core/tuned_value.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

struct ScratchCardRewardProbability {
    GiftType type = GiftType::UNKNOWN;
    float percentage = 0; // its whole part is the weight
    static void Describe(Members& members);
};

/// What wins on a card, and how many there are on each winning item.
struct ScratchCardGiftItem {
    GiftType type = GiftType::UNKNOWN;
    std::vector<int> quantities;
};

/// Draws a scratch card by "ScratchCardRewards" of resources/settings/AppConfig.json: the kind that is on
/// most items wins.
class ScratchCardRewardSO {
public:
    static inline const TunedValue<std::vector<ScratchCardRewardProbability>> rewardsWithProbability{
        "ScratchCardRewards"};

    ScratchCardGiftItem GetReward();
    int GetTotalRewardsQuantity() const { return totalRewardQuantity; }
    /// The gifts of all items, in their places: those that win and as many others as there is room for.
    static std::vector<GiftReward> GenerateGifts(const ScratchCardGiftItem& win, size_t items);

private:
    static GiftReward GetRandomGift();
    int totalRewardQuantity = 0;
};

} // namespace orbrush
