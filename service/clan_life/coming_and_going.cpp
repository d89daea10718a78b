#include "service/clan_life/clan_life.h"
#include "service/clan_life/invented_clans.h"
#include "service/clans/membership.h"
#include "service/people/card.h"
#include "service/time_spans.h"

#include <algorithm>
#include <cmath>

namespace orbrush::service {
namespace {

constexpr size_t MOST = 25; // they leave room for real players

/// Of the real ones, or what the clan asks for.
int64_t LevelOfPlayers(const Call& call, const Clan& clan) {
    int64_t level = std::max<int64_t>(1, clan.minLevel);
    for (const Member& member : Member::Of(call, clan.id))
        if (!call.common.people.Find(member.id))
            level = std::max(level, member.level);
    return level;
}

/// Somebody who is free and wasn't there before, mostly one who is about as far as the others.
std::optional<Person> FindNewcomer(const Call& then, const Clan& clan, Fate fate) {
    const double usual = std::log(double(LevelOfPlayers(then, clan)));
    std::vector<std::pair<double, Person>> people;
    for (int number = 0; number < People::COUNT; ++number) {
        Person person = then.common.people.At(number, then.Now());
        const int level = person.Level(then.Now());
        const double distance = std::abs(std::log(double(level)) - usual);
        if (level >= clan.minLevel)
            people.emplace_back(distance + 2 * fate.Of("newcomer", number).Unit(), std::move(person));
    }
    std::ranges::sort(people, {}, &std::pair<double, Person>::first);
    for (auto& [distance, person] : people) {
        const Member known = Member::Find(then, person.id);
        if (known.clan.empty() && known.lastClan != clan.id && !IsInInventedClan(then, person))
            return std::move(person);
    }
    return std::nullopt;
}

void SomebodyComes(const ClanLife& life, const Call& then, Fate fate) {
    const auto clan = Clan::Find(then, life.clan.id);
    if (!clan || Member::Of(then, clan->id).size() >= MOST)
        return;
    const auto person = FindNewcomer(then, *clan, fate);
    if (!person)
        return;
    Member member = Member::Find(then, person->id);
    member.card = CardOf(*person);
    member.level = person->Level(then.Now());
    Join(then.As(person->id, then.Now()), *clan, std::move(member));
}

} // namespace

void PlanComingAndGoing(ClanLife& life) {
    const auto comes = [&](int64_t time, Fate fate) {
        if (time > life.clan.made)
            life.At(time, [&life, fate](const Call& then) { SomebodyComes(life, then, fate); });
    };
    if (!life.clan.IsInvented())
        for (size_t i = 1; i <= MOST; ++i) { // the first soon, ten on the first day
            const Fate fate = life.fate.Of("mate", int64_t(i));
            comes(life.clan.made + int64_t(5 * MINUTE * std::pow(double(i), 2.4) * fate.Between(0.9, 1)),
                  fate);
        }
    constexpr double ON_SOME_DAYS = 0.3;
    constexpr int64_t A_YEAR = 365 * DAY; // who came before has gone again
    const int64_t first = std::max({life.since, life.clan.made, life.call.Now() - A_YEAR});
    for (int64_t day = first / DAY; day <= life.call.Now() / DAY; ++day)
        if (const Fate fate = life.fate.Of("day", day); fate.Of("comes").Unit() < ON_SOME_DAYS)
            comes(day * DAY + fate.Of("when").Among(DAY), fate);
    for (const Person& mate : life.AllMates(life.fate))
        life.At(mate.ends, [id = mate.id](const Call& then) { Leave(then.As(id, then.Now())); });
}

void LetIn(ClanLife& life, const Message& wantsToJoin) {
    const int64_t wait = int64_t(MINUTE * life.fate.Of("lets in", wantsToJoin.date).Between(4, 55));
    life.At(wantsToJoin.date / 1000 + wait, [&life, player = wantsToJoin.player](const Call& then) {
        const std::vector<Member> members = Member::Of(then, life.clan.id);
        const auto leader = std::ranges::find(members, Member::LEADER, &Member::role);
        if (leader != members.end() && then.common.people.Find(leader->id))
            Promote(then.As(leader->id, then.Now()), player, Member::MEMBER);
    });
}

} // namespace orbrush::service
