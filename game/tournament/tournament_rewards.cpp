#include "game/tournament/tournament_rewards.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {
struct Tables {
    TournamentRewards rewards =
        ZibJsonConvert::ReadResource<TournamentRewards>("settings/TournamentRewards.json")
            .value_or(TournamentRewards());
};
} // namespace

void Prize::Describe(Members& m) {
    m.Add("RankRange", &Prize::RankRange);
    m.Add("PowerUp", &Prize::PowerUp);
    m.Add("Coin", &Prize::Coin);
}

void TournamentRewards::Describe(Members& m) {
    m.Add("league", &TournamentRewards::leagueRewards);
    m.Add("global", &TournamentRewards::globalRewards);
}

const TournamentRewards& TournamentRewards::Instance() {
    return App().Service<Tables>().rewards;
}

std::optional<Prize> TournamentRewards::Find(const std::vector<Prize>& prizes, int rank) {
    const auto found = std::ranges::find_if(prizes, [rank](const Prize& prize) {
        return std::ranges::find(prize.RankRange, rank) != prize.RankRange.end();
    });
    return found == prizes.end() ? std::nullopt : std::optional(*found);
}

} // namespace orbrush
