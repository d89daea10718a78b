#include "service/clan_life/clan_life.h"
#include "service/clans/invented_clans.h"
#include "service/clans/membership.h"
#include "service/people/card.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace orbrush::service {
namespace {

constexpr int64_t MINUTE = 60, DAY = 86400;
constexpr size_t MOST = 25; // they leave room for real players

/// Somebody who is free, and wasn't there before.
std::optional<Person> FindNewcomer(const ClanLife& life, const Call& then, Fate fate) {
    std::vector<int> numbers(People::COUNT);
    std::iota(numbers.begin(), numbers.end(), 0);
    std::ranges::sort(numbers, {}, [&](int number) { return fate.Of("newcomer", number).Unit(); });
    for (const int number : numbers) {
        Person person = then.common.people.At(number, then.Now());
        if (person.Level(then.Now()) < life.clan.minLevel || IsInInventedClan(then, person))
            continue;
        const Member known = Member::Find(then, person.id);
        if (known.clan.empty() && known.lastClan != life.clan.id)
            return person;
    }
    return std::nullopt;
}

void SomebodyComes(const ClanLife& life, const Call& then, Fate fate) {
    const auto clan = Clan::Find(then, life.clan.id);
    if (!clan || Member::Of(then, clan->id).size() >= MOST)
        return;
    const auto person = FindNewcomer(life, then, fate);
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
    for (int64_t day = std::max(life.since, life.clan.made) / DAY; day <= life.call.Now() / DAY; ++day)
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
