#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// A player's record as it is stored, and as it will be with what a device has sent.
struct MergedRecord {
    std::string before, after; // the first is empty while there is none
    std::string name;          // empty unless it is a new one
    bool isNews;               // for the player's other devices
};

/// What a player has besides scores. Several devices send it, each as it knows it, and in any order.
struct UserData {
    /// Null while there is none.
    static Json Stored(const Call& call, const std::string& account);
    /// Merges what a device has sent into it, while others are served: so an operation does this first. True
    /// when the player's other devices will want to know.
    static bool Save(const Call& call, const Json& sent);
    /// As the player calls himself on all devices; empty while he hasn't told.
    static std::string Name(const Call& call);

    /// The rules of merging alone: nothing that was earned shrinks. `now` tells wrong clocks.
    static Json Merged(Json one, Json other, DateTime now);
};

} // namespace orbrush::service
