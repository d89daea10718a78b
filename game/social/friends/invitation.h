#pragma once

#include <optional>
#include <string>

namespace orbrush {

/// The game's link as a player sends it to a friend: it also tells who has sent it. The friend copies it, and
/// the game finds it there when it opens.
struct Invitation {
    std::string friendId, name, face;

    static std::string Link(); // from this player
    static std::optional<Invitation> Find(const std::string& text);
};

} // namespace orbrush
