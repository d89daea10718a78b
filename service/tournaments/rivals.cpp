#include "service/tournaments/rivals.h"

#include <algorithm>
#include <cmath>

namespace orbrush::service {
namespace {

constexpr int64_t WORLD = 200'000; // people

/// What the rivals of a league end with: one is eager, a few keep up, most play now and then.
constexpr struct {
    double least, most;
} LEAGUE[Rivals::OF_A_LEAGUE] = {{245, 275}, {190, 210}, {190, 210}, {110, 150}, {110, 150},
                                 {110, 150}, {10, 90},   {10, 90},   {10, 90},   {10, 90},
                                 {10, 90},   {10, 90},   {10, 90},   {10, 90}};

/// The most with which somebody of the world ends. The very best are far apart, and behind them it gets
/// close.
double MostAtEnd(int64_t rank) {
    constexpr double BEST = 1150, GOOD = 700, GOOD_RANK = 25;
    static const double STEEPNESS = std::log(BEST / GOOD) / std::log(GOOD_RANK);
    return rank <= GOOD_RANK ? BEST * std::pow(double(rank), -STEEPNESS)
                             : GOOD * std::cbrt(GOOD_RANK / double(rank));
}

/// Of what he wins in a week, by the hours at which he plays.
double ShareWon(const Person& person, const Tourney& tourney, double passed) {
    const double before = person.DaysPlayed(tourney.start),
                 all = person.DaysPlayed(tourney.start + Tourney::WEEK) - before,
                 now = person.DaysPlayed(tourney.start + int64_t(passed * Tourney::WEEK)) - before;
    return all > 0 ? now / all : passed;
}

} // namespace

Rivals::Rivals(const People& people, const Tourney& tourney, int64_t time)
    : people(people), tourney(tourney), fate(people.fate.Of("tournament " + tourney.id)),
      passed(std::clamp(double(time - tourney.start) / double(tourney.end - tourney.start), 0.0, 1.0)) {}

std::vector<Rivals::Rival> Rivals::OfLeague(int64_t league) const {
    constexpr int OTHERS = People::COUNT - SHOWN_OF_WORLD;
    // They have no divisor in common with OTHERS, so nobody comes twice.
    constexpr int STEPS[] = {3, 7, 13, 17, 19, 23};
    const Fate own = fate.Of("league", league);
    const int first = own.Of("first").Among(OTHERS), step = STEPS[own.Of("step").Among(std::size(STEPS))];
    std::vector<Rival> rivals;
    for (int i = 0; i < OF_A_LEAGUE; ++i) {
        Person person = people.At(SHOWN_OF_WORLD + (first + i * step) % OTHERS, tourney.start);
        const double atEnd = own.Of("stars", i).Between(LEAGUE[i].least, LEAGUE[i].most);
        const auto stars = int64_t(atEnd * ShareWon(person, tourney, passed));
        rivals.push_back({std::move(person), stars});
    }
    return rivals;
}

std::vector<Rivals::Rival> Rivals::OfWorld() const {
    const int first = fate.Of("first of the world").Among(SHOWN_OF_WORLD);
    std::vector<Rival> rivals;
    for (int rank = 1; rank <= SHOWN_OF_WORLD; ++rank)
        rivals.push_back({people.At((first + rank * 7) % SHOWN_OF_WORLD, tourney.start), StarsInWorld(rank)});
    return rivals;
}

/// No two gaps are alike, yet nobody has more than who is ahead.
int64_t Rivals::StarsInWorld(int64_t rank) const {
    const double atEnd = fate.Of("stars in the world", rank).Between(MostAtEnd(rank + 1), MostAtEnd(rank));
    return int64_t(atEnd * passed);
}

/// They stand in the order of their stars.
int64_t Rivals::CountInWorld(int64_t moreThan) const {
    int64_t ahead = 0, behind = WORLD + 1;
    while (behind - ahead > 1) {
        const int64_t rank = (ahead + behind) / 2;
        (StarsInWorld(rank) > moreThan ? ahead : behind) = rank;
    }
    return ahead;
}

} // namespace orbrush::service
