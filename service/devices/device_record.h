#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// What a game tells of the device on which it runs.
class DeviceRecord {
public:
    /// Adds what has changed on it, when anything was sent, and gives the whole record.
    static Json Merged(const Call& call);
};

} // namespace orbrush::service
