#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// What the providers of logins know of their people, which the stand-ins for them ask here. Each call names
// the player by the token of a login.

/// Who plays, too.
Reply Friends(const Call& call);
/// Keeps the best score of each player. Who has no login may look, too.
Reply Leaderboard(const Call& call);
/// The id that a login had before there were accounts.
Reply Identity(const Call& call);

} // namespace orbrush::service
