#pragma once

#include <string>

namespace orbrush {

/// What the game and the makers' service must both know to understand each other. It is no part of either
/// program, but of "service_key.json" in the user's settings folder. Machines that share a service share the
/// file.
struct ServiceKey {
    std::string key, vector; // bytes: 32 and 16
    std::string password;    // this game's

    /// Makes a file with random values where there is none, or a damaged one. Throws when it can be neither
    /// read nor made.
    static ServiceKey ReadOrMake(const std::string& folder);
};

} // namespace orbrush
