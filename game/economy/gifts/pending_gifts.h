#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Gifts that are granted, but have not reached the player. They are in the store from the moment in which
/// they were given until they are taken, whatever happens to the scene in which they fly.
class PendingGifts {
public:
    static constexpr const char* PP_KEY_PENDING_GIFTS = "GiftUI.PendingGifts";

    static std::vector<GiftReward> All();
    static void Add(const std::vector<GiftReward>& gifts);
    /// The same for records that may be given again: each time they count as another gift, with its own id.
    static void Keep(std::vector<GiftReward>& gifts);
    static bool Has(const std::string& id);
    /// Removes a gift. False when it isn't pending any more.
    static bool Take(const GiftReward& gift);
    /// Takes it and does that with it, in one step of the store. Nothing happens when it isn't pending any
    /// more.
    static void Use(const GiftReward& gift, const std::function<void()>& action);
    /// Hands a gift to its owner, once and for all: one that isn't pending any more changes nothing.
    static void Award(const GiftReward& gift);
};

} // namespace orbrush
