#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// Both boards of a tournament, the player's league and the world. Who asks takes part. Once it is over, the
/// final ranks are told to one of the player's devices only, which pays for them.
Reply GetTourneyBoards(const Call& call);

/// Adds the stars of levels that were won, the better ones of each, and shows the player to others from then
/// on.
Reply SaveTourneyScore(const Call& call);

} // namespace orbrush::service
