#pragma once

namespace orbrush {

/// A bank that fills with won levels and is bought when it is full. There is none yet.
class GoldPiggyBankManager {
public:
    /// False when there is no bank to put them in.
    static bool AddCoins(int coins) { return false; }
};

} // namespace orbrush
