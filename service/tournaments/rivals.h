#pragma once

#include "service/people/people.h"
#include "service/tournaments/tourney.h"

namespace orbrush::service {

/// Those who take part though they don't exist, as they stand at one moment of a tournament. The first of the
/// world are in no league.
class Rivals {
public:
    static constexpr int OF_A_LEAGUE = 14, SHOWN_OF_WORLD = 50;

    Rivals(const People& people, const Tourney& tourney, int64_t time);

    struct Rival {
        Person person;
        int64_t stars;
    };
    /// In any order.
    std::vector<Rival> OfLeague(int64_t league) const;
    /// The best first.
    std::vector<Rival> OfWorld() const;
    /// How many there have more than so many stars.
    int64_t CountInWorld(int64_t moreThan) const;

private:
    int64_t StarsInWorld(int64_t rank) const;

    const People& people;
    const Tourney tourney;
    const Fate fate;
    const double passed; // share of the tournament
};

} // namespace orbrush::service
