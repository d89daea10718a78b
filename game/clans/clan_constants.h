#pragma once

#include "game/core/testers/tester_switch.h"

#include <array>

namespace orbrush {

struct ClanConstants {
    static constexpr int CLAN_UNLOCK_LEVEL = 20;
    static constexpr int CLAN_CREATE_COST = 100; // gems
    static constexpr int CLAN_ICON_FIRST_ID = 1, CLAN_ICON_LAST_ID = 12;
    static constexpr int GIFT_MAX_HELPS = 3;           // that a request asks for
    static constexpr int GIFT_INVENTORY_MAX_HELPS = 6; // that a player can keep
    static constexpr int MAX_PLAYERS_IN_CLAN = 50;
    static constexpr std::array<int, 5> requiredLvlArray = {20, 50, 100, 150, 200};

    /// Clans are small, and one can soon ask for help again.
    static constexpr TesterSwitch ClanTestForTesters{"ClanTestForTesters", TesterSwitch::UNTIL_END};

    static int GetClanMaximumCapacity() { return ClanTestForTesters() ? 5 : MAX_PLAYERS_IN_CLAN; }
};

} // namespace orbrush
