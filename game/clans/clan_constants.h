#pragma once

#include "game/core/testers/enhanced_debug_tool.h"
#include "game/economy/unlock_levels.h"

#include <array>

namespace orbrush {

struct ClanConstants {
    static constexpr int UNLOCK_LEVEL = UnlockLevels::CLAN_UNLOCK_LEVEL;
    static constexpr int CLAN_CREATE_COST = 100; // gems
    static constexpr int CLAN_ICON_FIRST_ID = 1, CLAN_ICON_LAST_ID = 12;
    static constexpr int GIFT_MAX_HELPS = 3;           // that a request asks for
    static constexpr int GIFT_INVENTORY_MAX_HELPS = 6; // that a player can keep
    static constexpr int MAX_PLAYERS_IN_CLAN = 50;
    static constexpr std::array<int, 5> requiredLvlArray = {20, 50, 100, 150, 200};

    static int GetClanMaximumCapacity() {
        return EnhancedDebugTool::Now().ClanTestForTesters ? 5 : MAX_PLAYERS_IN_CLAN;
    }
};

} // namespace orbrush
