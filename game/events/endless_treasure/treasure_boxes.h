#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <map>
#include <vector>

namespace orbrush {

class Members;

/// One of the event's boxes. A tap opens it, unless it has to be bought or wants videos.
struct TreasureBoxData {
    std::string IAP_Id;            // the product that it is
    int AdCounterToGiveReward = 0; // videos
    std::map<GiftType, int> gifts;
    ReasonLabel reason{};

    bool IsFree() const { return IAP_Id.empty() && !IsForVideos(); }
    bool IsForVideos() const { return AdCounterToGiveReward > 0; }
    std::vector<GiftReward> Rewards() const;
    static void Describe(Members& members);
};

/// Which boxes there are, one after the other: resources/settings/endless_treasure.json.
class TreasureBoxes {
public:
    using List = std::vector<TreasureBoxData>;
    enum Set { V1, V2, WithAd, Count }; // saves hold the numbers

    static const List& Of(int set);
    /// All that are for sale, whichever event has them.
    static std::vector<const TreasureBoxData*> ForSale();
};

} // namespace orbrush
