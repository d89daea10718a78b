#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/spare/tournament/older_records.h"

namespace orbrush::older {

/// Stands in for the older tournament service, while screens are made that speak with it: answers each
/// request at once, with invented boards, two tournaments and a place in a league.
class TourneyResponseStub final : public ZibSingleton<TourneyResponseStub> {
public:
    static constexpr Notice<const TourneyResponse&> StubResponse;

    void Request(const TourneyRequest& request);
    static std::vector<LeaderboardTuple> GenerateLeaderboard();
};

} // namespace orbrush::older
