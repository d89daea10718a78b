#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// What a player has besides scores. Several devices send it, each as it knows it, and in any order.
struct UserData {
    /// Null while there is none.
    static Json Stored(const Call& call, const std::string& account);
    /// True when the player's other devices will want to know.
    static bool Merge(const Call& call, const Json& record);
    /// As the player calls himself on all devices; empty while he hasn't told.
    static std::string Name(const Call& call);

    /// The rules of merging alone: nothing that was earned shrinks. `now` tells wrong clocks.
    static Json Merged(Json one, Json other, DateTime now);
};

} // namespace orbrush::service
