#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear when a tournament has been paid. Ids and ranks that are 0 aren't told.
inline void SendTourneyResult(const std::string& tourneyId, int stars, int leagueId, int leagueRank,
                              int globalRank) {
    ZibFirebaseAnalytics::Log("tourney_result",
                              {{"tourney_id", tourneyId},
                               {"stars", std::to_string(stars)},
                               ReportFact("league_id", leagueId).OnlyIf(leagueId > 0),
                               ReportFact("league_rank", std::to_string(leagueRank)).OnlyIf(leagueRank > 0),
                               ReportFact("global_rank", std::to_string(globalRank)).OnlyIf(globalRank > 0)});
}

} // namespace orbrush
