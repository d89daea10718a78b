#pragma once

#include "game/economy/item_manager.h"

namespace orbrush {

/// Whether something that goes by the clock may pay. All ask the same (see ItemManager::IsUnbiasedTimeReady).
struct RewardTimes {
    static bool CanRewardQuest() { return ItemManager::IsUnbiasedTimeReady(); }
    static bool CanRewardSpinWheel() { return ItemManager::IsUnbiasedTimeReady(); }
    static bool CanRewardIceRush() { return ItemManager::IsUnbiasedTimeReady(); }
    static bool CanRewardSpinTourney() { return ItemManager::IsUnbiasedTimeReady(); }
};

} // namespace orbrush
