#include "service/clan_life/invented_clans.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/clan_life/phrases.h"
#include "service/people/card.h"
#include "service/time_spans.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr int CLANS = People::COUNT / People::NEIGHBOURS, FEWEST_MEMBERS = 14, MOST_MEMBERS = 24, ICONS = 12;

std::string IdOf(int number) {
    return "i" + std::to_string(number);
}

Fate FateOf(const Call& call, int number) {
    return call.common.people.fate.Of("clan", number);
}

/// The others of the neighbourhood are free for clans that begin.
int SizeOf(const Call& call, int number) {
    return FEWEST_MEMBERS + FateOf(call, number).Of("size").Among(MOST_MEMBERS - FEWEST_MEMBERS + 1);
}

bool IsWrittenDown(const Call& call, const std::string& id) {
    return !call.Run("SELECT 1 FROM clans WHERE GameId = ? AND ClanId = ?", {call.gameId, id}).empty();
}

const std::vector<std::string>& Names() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> read;
        const std::string text = ReadFile(ProjectFolder() + "/resources/service/clan_names.txt").value();
        for (const std::string_view line : Split(text, '\n'))
            if (!line.empty())
                read.emplace_back(line);
        return read;
    }();
    return names;
}

/// Some clans help each other more than others, and so do people.
int64_t HelpsGiven(const Call& call, const Person& person, int64_t time) {
    const double zeal = FateOf(call, person.number / People::NEIGHBOURS).Of("zeal").Between(0.1, 1);
    const double aDay = 0.4 * zeal * person.fate.Of("helps").Unit();
    return int64_t(double(std::max<int64_t>(0, time - person.begins)) / DAY * aDay);
}

Member Describe(const Call& call, const Person& person, const Clan& clan) {
    const int64_t now = call.Now(), week = now - (now + 3 * DAY) % (7 * DAY);
    const int64_t helps = HelpsGiven(call, person, now);
    return {.id = person.id,
            .clan = clan.id,
            .role = Member::MEMBER,
            .joined = person.begins,
            .level = person.Level(now),
            .card = CardOf(person),
            .helps = {Helps::WeekOf(now), helps - HelpsGiven(call, person, week), helps}};
}

/// Without its helps, for which all who are in it have to be drawn.
Clan Draw(const Call& call, int number, const Phrases& phrases) {
    const Fate fate = FateOf(call, number);
    const auto& names = Names();
    const size_t first = size_t(call.common.people.fate.Of("clan names").Among(names.size()));
    return {.id = IdOf(number),
            .name = names[(first + size_t(number)) % names.size()],
            .description = phrases.clans[size_t(fate.Of("description").Among(phrases.clans.size()))],
            .type = number % 3 == 2 ? Clan::CLOSED : Clan::OPEN,
            .icon = 1 + (int(first) + number / 2 + number % 2 * 5) % ICONS,
            .minLevel = call.common.people.At(number * People::NEIGHBOURS, call.Now()).firstLevel,
            .language = phrases.language,
            .made = call.Now(),
            .caughtUp = call.Now()};
}

} // namespace

std::vector<Clan> InventedClans(const Call& call) {
    const Phrases& phrases = Phrases::In(LanguageOf(call));
    std::vector<Clan> clans;
    for (int number = 0; number < CLANS; ++number)
        if (!IsWrittenDown(call, IdOf(number)))
            clans.push_back(Draw(call, number, phrases));
    return clans;
}

std::optional<Clan> InventedClan(const Call& call, const std::string& id) {
    for (int number = 0; number < CLANS; ++number)
        if (IdOf(number) == id && !IsWrittenDown(call, id))
            return Draw(call, number, Phrases::In(LanguageOf(call)));
    return std::nullopt;
}

std::vector<Member> InventedMembers(const Call& call, const Clan& clan) {
    const int number = std::atoi(&clan.id[1]);
    std::vector<Member> members;
    for (int i = 0; i < SizeOf(call, number); ++i)
        members.push_back(
            Describe(call, call.common.people.At(number * People::NEIGHBOURS + i, call.Now()), clan));
    std::ranges::sort(members, {}, &Member::joined);
    members[0].role = Member::LEADER;
    members[1].role = Member::CO_LEADER;
    return members;
}

Helps Together(const std::vector<Member>& members) {
    Helps all;
    for (const Member& member : members)
        all = {member.helps.week, all.weekly + member.helps.weekly, all.total + member.helps.total};
    return all;
}

void WriteDown(const Call& call, Clan clan) {
    const std::vector<Member> members = InventedMembers(call, clan);
    clan.caughtUp -= 2 * DAY; // so that there is something to read
    clan.helps = Together(members);
    clan.Save(call);
    for (const Member& member : members)
        member.Save(call);
}

bool IsInInventedClan(const Call& call, const Person& person) {
    const int clan = person.number / People::NEIGHBOURS;
    return person.number % People::NEIGHBOURS < SizeOf(call, clan) && !IsWrittenDown(call, IdOf(clan));
}

std::string LanguageOf(const Call& call) {
    return Phrases::In(ToLower(call.language)).language;
}

} // namespace orbrush::service
