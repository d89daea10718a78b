#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class Image;
class Particles;
class ZibText;

/// To join: the economy, with a chest that opens and lets its gifts fly.
/// A chest that the player has earned: it breathes, opens, and what is in it grows and flies off. The gifts
/// are pending already, so that nothing can take them any more:
///
///     RewardChest::Open(*ShowAdPopup::Instance()->UIParent, "candy/bag", "candy/bag_open", gifts);
class RewardChest final : public Component {
public:
    // --- Set in the template
    Ref<Image> chest;
    Ref<Particles> blast;
    Ref<Object> gift; // copied for each
    Ref<Object> giftRow;

    /// Gives itself back until it has gone.
    static Ref<RewardChest> Open(Object& parent, const std::string& shut, const std::string& open,
                                 const std::vector<GiftReward>& gifts);
    static void Describe(Members& members);

private:
    Routine Show(std::string open, std::vector<GiftReward> gifts);
    void SetupUI(const std::vector<GiftReward>& gifts);
};

/// One gift that came out.
class RewardChestGift final : public Component {
public:
    Ref<Image> icon;
    Ref<ZibText> count;
    static void Describe(Members& members);
};

} // namespace orbrush
