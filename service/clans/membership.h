#pragma once

#include "service/clans/clan.h"
#include "service/clans/member.h"

namespace orbrush::service {

// What people do with clans, each for the caller, who may be real or invented. What he may not do is refused
// before anything has changed.

/// The clan is his: he leads it.
Member Found(const Call& call, const Clan& clan, Member who);
/// He becomes a member, or waits for somebody to let him in.
Member Join(const Call& call, const Clan& clan, Member who);
/// Also takes back what he waits for. The clan gets another leader, or ends with him.
Member Leave(const Call& call);
/// Lets somebody in who waits, or changes what a member may do.
Member Promote(const Call& call, const std::string& player, const std::string& role);
/// Sends a member away, or somebody who waits. Gives him as he is then.
Member Remove(const Call& call, const std::string& player);

} // namespace orbrush::service
