#include "service/people/people.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/time_spans.h"
#include "service/wire/json.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

namespace orbrush::service {
namespace {

constexpr int64_t STAY = 300 * DAY;
constexpr int FIRST_LEVELS[] = {20, 50, 20, 100, 20, 150, 20, 200}; // most company is for beginners

Json Read(const std::string& resource) {
    const std::string file = ProjectFolder() + "/resources/" + resource;
    const auto text = ReadFile(file);
    if (!text)
        throw std::runtime_error(file + " can't be read");
    return Json::parse(*text);
}

/// How much of something is done that takes from begin to begin + length.
double Done(double now, double begin, double length) {
    return std::clamp((now - begin) / length, 0.0, 1.0);
}

/// Since 1970.
double DaysOfPlay(const Person& person, int64_t time) {
    const int64_t there = time + person.hoursAhead * HOUR, day = there / DAY;
    const double now = double(there % DAY);
    const Fate today = person.fate.Of("day", day);
    const double noon = HOUR * today.Of("noon").Between(7, 14),
                 night = HOUR * today.Of("night").Between(17, 22);
    const double atNoon = today.Of("share").Between(0.2, 0.6);
    return double(day) + atNoon * Done(now, noon, HOUR * today.Of("noon takes").Between(0.3, 1.5)) +
           (1 - atNoon) * Done(now, night, HOUR * today.Of("night takes").Between(0.5, 1.8));
}

} // namespace

int Person::Level(int64_t time) const {
    return firstLevel + int(levelsADay * DaysPlayed(time));
}

double Person::DaysPlayed(int64_t time) const {
    return std::max(0.0, DaysOfPlay(*this, time) - DaysOfPlay(*this, begins));
}

bool Person::IsAwake(int64_t time) const {
    const double hour = double((time + hoursAhead * HOUR) % DAY) / HOUR;
    return hour > fate.Of("gets up").Between(6, 9.5) && hour < fate.Of("goes to bed").Between(21.5, 24);
}

People::People(uint64_t seed) : fate(seed) {
    const Json places = Read("names/People.json");
    for (const Json& place : places) {
        const std::string all = place.at("names");
        for (const std::string_view name : Split(all, ' '))
            names.push_back({std::string(name), place.at("country"), place.at("hours")});
    }
    for (size_t i = names.size(); i > 1; --i)
        std::swap(names[i - 1], names[size_t(fate.Of("names", int64_t(i)).Among(i))]);
    const Json words = Read("names/PlayerNamingOptions.json");
    words.at("Adjectives").get_to(adjectives);
    words.at("Nouns").get_to(nouns);
    const Json looks = Read("settings/CustomizationData.json");
    for (const Json& face : looks.at("FreeAvatars"))
        faces.push_back(face.at("uniqueid"));
}

Person People::At(int number, int64_t time) const {
    const int64_t ahead = fate.Of("turns", number).Among(STAY);
    return Make(number, (time + ahead) / STAY);
}

std::optional<Person> People::Find(const std::string& id) const {
    constexpr int64_t MOST_TURNS = 10'000;
    const size_t line = id.find('-');
    if (!id.starts_with('p') || line == id.npos)
        return std::nullopt;
    const int64_t number = std::strtoll(&id[1], nullptr, 10), turn = std::strtoll(&id[line + 1], nullptr, 10);
    if (number < 0 || number >= COUNT || turn < 0 || turn > MOST_TURNS)
        return std::nullopt;
    Person person = Make(int(number), turn);
    return person.id == id ? std::optional(std::move(person)) : std::nullopt;
}

Person People::Make(int number, int64_t turn) const {
    const Fate own = fate.Of("person", number).Of("turn", turn);
    // So that no two of one time share a name.
    const Name& name = names[size_t(number + turn * 251) % names.size()];
    constexpr double MANY = 0.45, SOME = 0.2;
    const double pace = (own.Of("pace").Unit() + own.Of("zeal").Unit() + own.Of("luck").Unit()) / 3;
    const int64_t begins = turn * STAY - fate.Of("turns", number).Among(STAY);
    return {.number = number,
            .id = "p" + std::to_string(number) + "-" + std::to_string(turn),
            .name = own.Of("kept the first name").Unit() < MANY ? NameByChance(own) : name.name,
            .face = faces[size_t(own.Of("face").Among(faces.size()))],
            .country = name.country,
            .hasPass = own.Of("pass").Unit() < SOME,
            .begins = begins,
            .ends = begins + STAY,
            .fate = own,
            .firstLevel = FIRST_LEVELS[number / NEIGHBOURS % int(std::size(FIRST_LEVELS))],
            .levelsADay = 3 + 17 * std::pow(pace, 1.3),
            .hoursAhead = name.hoursAhead};
}

/// As the game names who hasn't chosen a name.
std::string People::NameByChance(Fate person) const {
    constexpr int LONGEST = 8;
    const std::string name = adjectives[size_t(person.Of("adjective").Among(adjectives.size()))] +
                             nouns[size_t(person.Of("noun").Among(nouns.size()))];
    const int room = LONGEST - int(name.size());
    return room < 1 ? name : name + std::to_string(person.Of("digits").Among(size_t(10 * room)));
}

} // namespace orbrush::service
