#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace orbrush::service {

/// One star tournament. Times are seconds since 1970.
struct Tourney {
    static constexpr int64_t DAY = 24 * 3600, WEEK = 7 * DAY, KEPT = 60 * DAY; // once it is over

    std::string id; // "2026-W19": the week, by ISO 8601; ids sort as their times do
    int64_t start = 0, end = 0;

    /// The one that runs then: from Monday to Monday, by UTC. For tests a week can be cut into short ones of
    /// so many minutes.
    static Tourney At(int64_t time, int minutes);
    /// None for a text that is no id of such a tournament.
    static std::optional<Tourney> Find(const std::string& id, int minutes);

    bool IsOver(int64_t time) const { return end <= time; }
};

} // namespace orbrush::service
