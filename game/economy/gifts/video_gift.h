#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/services/adv_manager.h"

#include <functional>
#include <vector>

namespace orbrush {

enum class BoostType;

/// To join: the economy, with a gift for watching a video.
/// A gift for a video. It is pending from the moment in which the video was seen to its end: when the game
/// ends before it could be handed out, it flies in on the next visit to the map.
///
///     VideoGift::Watch({"MAP"}, gift, [=](const GiftReward& won) {
///         GiftManager::Instance()->GivePending(won, place);
///     });
///
/// What `earned` stores is saved in one step with the gift.
struct VideoGift {
    using Won = std::function<void(const GiftReward&)>;
    static void Watch(const AdPlacement& location, const GiftReward& gift, Won won,
                      AdvManager::Action missed = nullptr, AdvManager::Action earned = nullptr,
                      AdvManager::Question isStillWanted = nullptr);

    using Gifts = std::vector<GiftReward>;
    /// The same for several, or for none yet. `earned` tells which, and what it stores is saved in one step
    /// with them. `back` comes when the player is, and the gifts fly.
    static void WatchForPack(const AdPlacement& location, std::function<Gifts()> earned,
                             std::function<void(const Gifts&)> back, AdvManager::Action missed = nullptr);

    /// Where no booster is of use now there are a few coins in its place.
    static GiftReward BoosterOrGems(BoostType boost);
    static GiftReward Gems();
};

} // namespace orbrush
