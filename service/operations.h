#pragma once

#include "service/wire/call.h"

#include <string_view>

namespace orbrush::service {

/// What can be asked of the service. A new one gets its line in operations.cpp.
struct Operation {
    enum Caller {
        KNOWN,   // a session that is somebody's
        ANYBODY, // also who has none yet, or one that has ended
    };
    enum Refuses {
        BY_STATUS,
        BY_HTTP, // where the game would take any reply for a success
    };

    std::string_view path;
    Reply (*run)(const Call&);
    Caller caller = KNOWN;
    Refuses refuses = BY_STATUS;
    /// What has to be done first. It stays done when the call is refused, or who is refused could have it
    /// done again and again.
    void (*before)(const Call&) = nullptr;

    /// Null for an unknown path.
    static const Operation* Find(std::string_view path);
};

} // namespace orbrush::service
