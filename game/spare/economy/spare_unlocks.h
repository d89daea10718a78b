#pragma once

#include "engine/store/obscured_store.h"
#include "game/economy/unlock_manager.h"

#include <algorithm>

namespace orbrush {

/// More of UnlockManager.
struct SpareUnlocks {
    static int LIFE_REWARDED_VIDEO() { return UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL(); }
    static int IN_GAME_BOOST_REWARDED_VIDEO() { return UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL(); }
    /// The last level before the first gate that is still closed.
    static int GetCamLockLevel() {
        return std::min(UnlockManager::GateLevel(UnlockManager::GetFirstLockedGateRegion()) - 1,
                        UnlockManager::LAST_LEVEL);
    }
    static void IsPremiumCharacterNovaUnlocked(bool owned) {
        App().obscuredStore->SetBool(UnlockManager::PP_KEY_PREMIUM_CHARACTER_NOVA, owned);
    }
};

} // namespace orbrush
