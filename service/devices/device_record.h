#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// What a game tells of the device on which it runs.
class DeviceRecord {
public:
    /// Adds what has changed on it, when anything was sent, and gives the whole record.
    static Json Merged(const Call& call);
    /// The one that has told of itself last; with nothing but the player's id when none has.
    static Json Newest(const Call& call, const std::string& player);
};

} // namespace orbrush::service
