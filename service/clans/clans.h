#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// Operations of /ClansAPI/, but for the chat. Lists are whole each time, so a lost reply costs nothing, and
// what is asked for twice succeeds twice.

Reply SuggestClans(const Call& call);
Reply SearchClans(const Call& call);
Reply CreateClan(const Call& call);
Reply GetClan(const Call& call);
Reply UpdateClan(const Call& call);

/// What has to be done in a clan before somebody joins it.
void CatchUpToJoin(const Call& call);
Reply JoinClan(const Call& call);
Reply LeaveClan(const Call& call);
Reply GetClanPlayers(const Call& call);
Reply GetMyClan(const Call& call);
Reply UpdateClanPlayer(const Call& call);
Reply PromoteClanPlayer(const Call& call);
Reply KickClanPlayer(const Call& call);

} // namespace orbrush::service
