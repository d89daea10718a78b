#pragma once

#include "game/tournament/tourney_records.h"

namespace orbrush {

/// Stars of won levels that the service hasn't got yet. They outlive the game, and count for the tournament
/// that ran when they were won.
class WaitingStars {
public:
    static constexpr const char* PP_KEY = "Tourney.PP_WAITING_STARS";

    void Load();
    void Add(const std::string& level, int stars, DateTime won);
    bool IsEmpty() const { return levels.empty(); }

    /// Without a tournament, those that can still count for the one that runs.
    CustomScore Of(const std::optional<TourneyInfo>& tourney) const;
    /// The service has these, or better ones.
    void Drop(const CustomScore& known);
    /// What was won before can't count any more.
    void DropBefore(DateTime date);

private:
    struct Stars {
        int stars = 0;
        DateTime won;
        static void Describe(Members& members);
    };
    void Save() const;

    std::map<std::string, Stars> levels; // by their numbers
};

} // namespace orbrush
