#pragma once

#include <string>

namespace orbrush {

/// The board on which a die moves the player from prize to prize. There is none yet.
class DiceRollEventManager {
public:
    /// False when there is nothing to play with them.
    static bool AddDiceRollEventTicket(int count, const std::string& place) { return false; }
};

} // namespace orbrush
