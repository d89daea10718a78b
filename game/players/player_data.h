#pragma once

#include "game/players/player_card.h"

#include <functional>

namespace orbrush {

class Members;

/// A player as the makers' service tells them to others: in clans, their chat and tournaments.
struct PlayerData {
    int AvtaarId = 0;
    std::string Name;
    bool IsSeasonPassPurchased = false;
    std::string Country;

    /// This device's player.
    static PlayerData GetMyPlayerData();
    /// The season pass says here whether it was bought.
    static std::function<bool()>& HasSeasonPass();

    PlayerCard ToCard(const std::string& id = {}) const { return {id, Name, AvtaarId, -1, Country}; }
    static void Describe(Members& members);
};

} // namespace orbrush
