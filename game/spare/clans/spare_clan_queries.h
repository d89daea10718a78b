#pragma once

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "game/clans/clan_calls.h"

#include <algorithm>

namespace orbrush {

using LeaveClanResponse = JoinClanResponse;
using PlayerRoleChangeResponse = JoinClanResponse;
using UpdateClanPlayerResponse = JoinClanResponse;

/// More of ClanAssetsHandler.
struct SpareClanQueries {
    /// The medal of the first places in a list of members.
    static Picture GetTopRank(int rank) {
        return App().pictures->Find("faces/medal_" + std::to_string(std::clamp(rank, 1, 3)));
    }
};

} // namespace orbrush
