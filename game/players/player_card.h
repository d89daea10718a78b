#pragma once

#include <cstdint>
#include <string>

namespace orbrush {

/// Who somebody is, as others see them.
struct PlayerCard {
    std::string id; // empty where nobody asks for it
    std::string name;
    int face = 0;        // a number of AvatarSetter's
    int frame = -1;      // of ProfileFrameSetter's; none for who has no frame yet
    std::string country; // two letters; empty where it isn't known

    /// Somebody who doesn't exist. The same seed always makes the same one, so that only it has to be saved.
    static PlayerCard Invent(uint64_t seed);
};

} // namespace orbrush
