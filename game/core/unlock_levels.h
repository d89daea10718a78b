#pragma once

#include <limits>

namespace orbrush {

/// The levels from which things are open, where more than one feature asks. UnlockManager has them, so that
/// one reads `UnlockManager::MaxLevelUnlocked() >= UnlockManager::TOURNEY_UNLOCK_LEVEL`.
struct UnlockLevels {
    static constexpr int NEVER = std::numeric_limits<int>::max();

    static constexpr int SALE_BUTTON_UNLOCK_LEVEL = 5;
    static constexpr int REBOUND_TUTORIAL_LEVEL = 5; // teaches shots over the wall
    static constexpr int ShowAdMapPopup = 8;         // offers on the map
    static constexpr int IN_APP_PRODUCT_UNLOCK_LEVEL = 11;
    static constexpr int CrossPromoteLevelMap = 16;
    static constexpr int WELCOME_PACK_LEVEL_SECOND = 22;
    static constexpr int GOLD_PIN_RUSH_UNLOCK_LEVEL = 24;
    static constexpr int DICE_ROLL_UNLOCK_LEVEL = 34;
    static constexpr int TOURNEY_UNLOCK_LEVEL = 42;
    static constexpr int SUBSCRIPTION_UNLOCK_LEVEL = 50;
    static constexpr int MIN_FB_CONNECT_POPUP_LEVEL = 399;

    // The map: regions of 24 levels with a gate between them.
    static constexpr int LAST_LEVEL = 50000;
    static constexpr int WORLD_SIZE = 24;
    static constexpr int GATE_SIZE = 24;
    static constexpr int GATE_COUNT = 2084;
};

} // namespace orbrush
