#pragma once

#include "service/people/fate.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush::service {

/// Somebody who doesn't exist. Times are seconds since 1970.
struct Person {
    int number;
    std::string id; // "p217-4": the fourth who has this number
    std::string name;
    int face;            // one that is free
    std::string country; // two letters
    bool hasPass;        // for the season
    int64_t begins, ends;
    Fate fate; // for all else that is drawn about him

    /// Where he has got to.
    int Level(int64_t time) const;
    /// Days' worth of play since he began. It grows in two sittings a day and rests in between, so any share
    /// of what he wins in a week follows from it.
    double DaysPlayed(int64_t time) const;
    /// Whether it is day where he lives.
    bool IsAwake(int64_t time) const;

    int firstLevel;
    double levelsADay;
    int hoursAhead; // of UTC
};

/// To join: the people, with somebody who doesn't exist.
/// Those who are there when nobody else is: each a function of the seed, his number and the time. Nothing is
/// stored about them, and nothing has to tick.
class People {
public:
    /// Neighbours begin at the same level, for they know each other.
    static constexpr int COUNT = 600, NEIGHBOURS = 25;

    /// Names that can't be read throw.
    explicit People(uint64_t seed);

    /// Who has that number now. After 300 days somebody new takes it.
    Person At(int number, int64_t time) const;
    /// Also who is gone. None for an id that is nobody's here.
    std::optional<Person> Find(const std::string& id) const;

    const Fate fate; // of all things that are drawn with this seed

private:
    struct Name {
        std::string name, country;
        int hoursAhead;
    };
    Person Make(int number, int64_t turn) const;
    std::string NameByChance(Fate person) const;

    std::vector<Name> names;
    std::vector<std::string> adjectives, nouns;
    std::vector<int> faces;
};

} // namespace orbrush::service
