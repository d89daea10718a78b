#pragma once

#include <string>

namespace orbrush {

/// To join: the people, with other players. The player's own face is the template players/MyFace.
/// Who somebody is, as others see them.
struct PlayerCard {
    std::string id; // empty where nobody asks for it
    std::string name;
    int face = 0;        // a number of AvatarSetter's
    int frame = -1;      // of ProfileFrameSetter's; none for who has no frame yet
    std::string country; // two letters; empty where it isn't known
};

} // namespace orbrush
