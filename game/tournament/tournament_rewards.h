#pragma once

#include <optional>
#include <vector>

namespace orbrush {

class Members;

/// What some places of a board win.
struct Prize {
    std::vector<int> RankRange; // from 1
    int PowerUp = 0;            // boosters by chance
    int Coin = 0;
    static void Describe(Members& members);
};

/// The prizes of a star tournament: resources/settings/TournamentRewards.json.
class TournamentRewards {
public:
    static const TournamentRewards& Instance();

    const std::vector<Prize>& GetLeagueReward() const { return leagueRewards; }
    const std::vector<Prize>& GetGlobalRewards() const { return globalRewards; }
    /// None for a rank that wins nothing.
    std::optional<Prize> GetLeaguePrize(int rank) const { return Find(leagueRewards, rank); }
    std::optional<Prize> GetGlobalPrize(int rank) const { return Find(globalRewards, rank); }

    static void Describe(Members& members);

private:
    static std::optional<Prize> Find(const std::vector<Prize>& prizes, int rank);

    std::vector<Prize> leagueRewards, globalRewards;
};

} // namespace orbrush
