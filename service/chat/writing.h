#pragma once

#include "service/chat/message.h"
#include "service/clans/member.h"

namespace orbrush::service {

// What the members of a clan write, each for the caller, who may be real or invented. What he may not do is
// refused before anything has changed.

/// What invented members write also tells what it is about.
Message Say(const Call& call, const Member& caller, const std::string& text, Json about = Json::object());
Message AskForHelp(const Call& call, Member caller);
/// Gives the request that was helped.
Message Help(const Call& call, Member caller, const std::string& request);

} // namespace orbrush::service
