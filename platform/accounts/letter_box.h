#pragma once

#include <string>

namespace orbrush {

/// The mail that the makers' service would send, when it runs on the player's own machine: it has no way out,
/// so the game shows it.
class LetterBox {
public:
    /// The code in the newest letter to an address; empty without one.
    static std::string FindCode(const std::string& address);
};

} // namespace orbrush
