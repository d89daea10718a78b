#pragma once

namespace orbrush {

enum class GiftType;

/// The player's clan. There are none yet.
class ClanManager {
public:
    /// Keeps helps that clan mates have given. False when there is nowhere to keep them.
    static bool AddGiftToChatInventory(GiftType type, int count) { return false; }
};

} // namespace orbrush
