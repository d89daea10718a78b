#pragma once

#include "engine/base/date_time.h"
#include "platform/back_end/service_key.h"

#include <string>

namespace orbrush::service {

/// What each call says of where it comes from. Every copy of the game can make one, so it proves only that:
/// who the player is, the session proves.
struct Token {
    std::string gameId; // in small letters
    std::string userId;
    DateTime now; // on the game's clock
    std::string device;

    /// Throws HttpRefusal.
    static Token Open(const std::string& header, const ServiceKey& key);
};

} // namespace orbrush::service
