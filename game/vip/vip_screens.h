#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// All that a player sees of the VIP subscription, and where it joins the game.
struct VipScreens {
    static void Join();

    /// `source` tells the makers where the player came from: "MapIcon", "store", "Continue".
    static Ref<Object> ShowSubscriptionBuyPopUp(const std::string& source);
    /// What waits for a VIP each day. On the map only, where gifts can fly.
    static Ref<Object> ShowFreeRewardsPopUp();
    static Ref<Object> ShowSubscriptionHelpPopUp();
};

} // namespace orbrush
