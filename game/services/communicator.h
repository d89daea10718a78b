#pragma once

#include <string>

namespace orbrush {

/// What the game is called and where it can be found.
class Communicator {
public:
    static constexpr const char* GAME_NAME = "Orbrush";
    /// This game's own page in the store that it was made for.
    static std::string STORE_PAGE();
};

} // namespace orbrush
