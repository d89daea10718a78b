#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// What only one of a player's devices may pay out belongs to the session that asks for it first. Gives the
/// names that the caller has, now or from before, so asking twice does no harm.
Reply Claim(const Call& call);
/// The same for one name, which the service gives by itself.
bool IsClaimedByCaller(const Call& call, const std::string& name);

} // namespace orbrush::service
