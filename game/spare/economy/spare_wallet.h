#pragma once

#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/item_manager.h"

namespace orbrush {

/// More of ItemManager.
struct SpareWallet {
    /// As at the start of the game.
    static void ResetGems() {
        App().obscuredStore->SetInt(ItemManager::PP_KEY_GEMS, ItemManager::FIRST_GEMS);
    }
    static DateTime UtcNow() { return ZibUnbiasedTime::UtcNow(); }
};

} // namespace orbrush
