#pragma once

#include "service/tournaments/tourney.h"
#include "service/wire/call.h"

#include <optional>

namespace orbrush::service {

/// A player's share in one tournament.
struct Entry {
    int64_t league = 0, stars = 0, skill = 0;
    Json levels = Json::object(); // {"12": 3}
    Json card;                    // as others see him; null until he has told

    static std::optional<Entry> Find(const Call& call, const Tourney& tourney);
    /// Gives who is new a league of players like him, for good.
    static Entry FindOrBegin(const Call& call, const Tourney& tourney);
    /// Unsound rows are passed over, the better of two results stays.
    void AddLevels(const Json& stars, int64_t mostStars);
    void Save(const Call& call, const Tourney& tourney) const;
};

} // namespace orbrush::service
