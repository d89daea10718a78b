#include "service/clan_life/clan_life.h"

#include "service/clan_life/invented_clans.h"
#include "service/clan_life/phrases.h"
#include "service/time_spans.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr int64_t MISSED_AFTER = 48 * HOUR;

bool IsAwake(const Person& person, int64_t time, const Phrases& phrases) {
    constexpr int64_t GETS_UP = 7, GOES_TO_BED = 23;
    if (!phrases.hoursAhead)
        return person.IsAwake(time);
    const int64_t hour = (time / HOUR + *phrases.hoursAhead) % 24;
    return hour >= GETS_UP && hour < GOES_TO_BED;
}

/// The real player who has been there longest may have chosen another one for his game.
void FollowLanguage(const Call& call, Clan& clan) {
    const std::string language = LanguageOf(call);
    if (call.language.empty() || clan.language == language)
        return;
    const auto members = call.Run("SELECT PlayerId FROM members WHERE GameId = ? AND ClanId = ? AND "
                                  "Role <> 'Pending' ORDER BY Joined, PlayerId",
                                  {call.gameId, clan.id});
    const auto first = std::ranges::find_if(
        members, [&](const Database::Row& member) { return !call.common.people.Find(member.Text(0)); });
    if (first == members.end() || first->Text(0) != call.account)
        return;
    clan.language = language;
    clan.quietUntil = 0;
    clan.Save(call);
}

/// A clock that ran ahead was put back. Else nobody would do anything before that time has come, and who has
/// been there for long would be new again.
void GetOverWrongClock(const Call& call, Clan& clan) {
    Message::BringBackFromAhead(call, clan.id);
    call.Run("UPDATE members SET Joined = min(Joined, ?) WHERE GameId = ? AND ClanId = ?",
             {call.Now() - Member::NEW_FOR, call.gameId, clan.id});
    clan.made = std::min(clan.made, call.Now());
    clan.caughtUp = call.Now();
    clan.Save(call);
}

} // namespace

void ClanLife::CatchUp(const Call& call, const std::string& id) {
    auto clan = Clan::Find(call, id);
    if (clan && clan->caughtUp > call.Now() + HOUR)
        GetOverWrongClock(call, *clan);
    if (clan)
        FollowLanguage(call, *clan);
    if (clan && clan->caughtUp < call.Now() && clan->quietUntil <= call.Now())
        ClanLife(call, std::move(*clan)).Live();
}

void ClanLife::CatchUpWithCaller(const Call& call) {
    CatchUp(call, Member::Find(call, call.account).clan);
    if (const Member caller = Member::Find(call, call.account); caller.IsIn(caller.clan))
        Clan::Visit(call, caller.clan);
}

ClanLife::ClanLife(const Call& call, Clan found)
    : call(call), clan(std::move(found)), fate(call.common.people.fate.Of(clan.id)), since(clan.caughtUp),
      talkSince(std::max(since, call.Now() - MISSED_AFTER)), quietUntil((call.Now() / HOUR + 1) * HOUR) {}

void ClanLife::At(int64_t time, Deed deed) {
    if (time > call.Now())
        quietUntil = std::min(quietUntil, time);
    else if (time > since)
        ahead.emplace(time, std::move(deed));
}

void ClanLife::Live() {
    constexpr int64_t LONGEST_WAIT = 3 * HOUR;
    PlanTalk(*this);
    PlanRequests(*this);
    PlanThanks(*this);
    PlanComingAndGoing(*this);
    ReactAfter((since - LONGEST_WAIT) * 1000);
    while (!ahead.empty()) {
        const auto next = ahead.extract(ahead.begin());
        const int64_t before = Message::NewestDate(call, clan.id);
        try {
            next.mapped()(call.As(call.account, next.key()));
        } catch (const Refusal&) { // others were faster
        }
        ReactAfter(before);
    }
    Message::RemoveOld(call, clan.id);
    if (auto after = Clan::Find(call, clan.id)) {
        after->caughtUp = call.Now();
        after->Save(call, quietUntil);
    }
}

void ClanLife::ReactAfter(int64_t date) {
    for (const Message& message : Message::After(call, clan.id, date)) {
        if (message.type == Message::TEXT)
            AnswerText(*this, message);
        else if (message.type == Message::JOINED)
            Welcome(*this, message);
        else if (message.type == Message::HELP_WANTED)
            AnswerRequest(*this, message);
        else if (message.type == Message::WANTS_TO_JOIN)
            LetIn(*this, message);
    }
}

std::vector<Person> ClanLife::AllMates(Fate order) const {
    std::vector<std::pair<double, Person>> drawn;
    for (const auto& row :
         call.Run("SELECT PlayerId FROM members WHERE GameId = ? AND ClanId = ? AND Role <> 'Pending'",
                  {call.gameId, clan.id}))
        if (auto person = call.common.people.Find(row.Text(0)))
            drawn.emplace_back(order.Of(person->id).Unit(), std::move(*person));
    std::ranges::sort(drawn, {}, &std::pair<double, Person>::first);
    std::vector<Person> mates;
    for (auto& [place, person] : drawn)
        mates.push_back(std::move(person));
    return mates;
}

std::vector<Person> ClanLife::Mates(int64_t time, Fate order, const std::string& butNot) const {
    std::vector<Person> mates = AllMates(order);
    const Phrases& phrases = Phrases::In(clan.language);
    std::erase_if(
        mates, [&](const Person& person) { return person.id == butNot || !IsAwake(person, time, phrases); });
    return mates;
}

std::string ClanLife::NameOf(const std::string& player) const {
    return Member::Find(call, player).card.value("Name", "");
}

} // namespace orbrush::service
