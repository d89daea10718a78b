#include "service/clans/clans.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/base/word_filter.h"
#include "engine/text/seen_letters.h"
#include "service/chat/message.h"
#include "service/clan_life/clan_life.h"
#include "service/clan_life/invented_clans.h"
#include "service/clans/membership.h"
#include "service/people/card.h"
#include "service/progress/scores.h"
#include "service/progress/user_data.h"
#include "service/time_spans.h"
#include "service/wire/machine.h"
#include "service/wire/public_text.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr size_t LONGEST_CLAN_NAME = 15, LONGEST_DESCRIPTION = 200;
constexpr int64_t SHORTEST_CLAN_NAME = 3, FIRST_LEVEL = 20, ICONS = 12;

Reply Describe(const Call& call, Clan clan) {
    int64_t count = Member::Count(call, clan.id);
    if (count == 0 && clan.IsInvented()) { // it isn't written down
        const std::vector<Member> members = InventedMembers(call, clan);
        clan.helps = Together(members);
        count = std::ssize(members);
    }
    return clan.Describe(count, call.Now());
}

Reply ListClans(const Call& call, const std::vector<Clan>& clans) {
    Reply list = Reply::array();
    for (const Clan& clan : clans)
        list.push_back(Describe(call, clan));
    return {{"ClanList", std::move(list)}};
}

Clan FindClan(const Call& call, const std::string& id) {
    auto clan = Clan::Find(call, id);
    if (!clan)
        clan = InventedClan(call, id);
    return clan ? *clan : throw Refusal(Why::Unknown, "no such clan");
}

int64_t SoundLevel(const Json& record) {
    const int64_t level = Call::Read(record, "MaxLevel", int64_t(0));
    if (level < 0 || level > HIGHEST_LEVEL)
        throw Refusal(Why::Unsound, "no possible level");
    return level;
}

/// What is there of a record changes the clan.
void Change(Clan& clan, const Json& record) {
    const auto text = [&](const char* name) { return Call::Read(record, name, std::string()); };
    const std::string name = PublicName(text("Name"), LONGEST_CLAN_NAME);
    if (!name.empty())
        clan.name = name;
    if (const std::string description = PublicText(text("Description"), LONGEST_DESCRIPTION);
        !description.empty())
        clan.description = description;
    if (const std::string type = text("Type"); !type.empty())
        clan.type = type;
    if (const int64_t icon = Call::Read(record, "IconId", int64_t(0)); icon != 0)
        clan.icon = icon;
    if (const int64_t level = Call::Read(record, "MinLevel", int64_t(0)); level != 0)
        clan.minLevel = level;
    const auto isLetter = [](char byte) { return (byte & 0xC0) != 0x80; };
    if (IsNumber(name) || std::ranges::count_if(clan.name, isLetter) < SHORTEST_CLAN_NAME || clan.icon < 1 ||
        clan.icon > ICONS || clan.minLevel < 0 || clan.minLevel > HIGHEST_LEVEL ||
        (clan.type != Clan::OPEN && clan.type != Clan::CLOSED))
        throw Refusal(Why::Unsound, "no sound clan");
}

/// The clan that he has just made with that name, when the reply was lost.
std::optional<Clan> MadeBefore(const Call& call, const Member& caller, const std::string& name) {
    constexpr int64_t A_WHILE = 600;
    auto clan = caller.role == Member::LEADER ? Clan::Find(call, caller.clan) : std::nullopt;
    return clan && clan->name == name && !clan->IsInvented() && clan->made > call.Now() - A_WHILE
               ? clan
               : std::nullopt;
}

/// As far as his progress is known here, or as he tells.
int64_t LevelOf(const Call& call) {
    const Json data = UserData::Stored(call, call.account);
    const int64_t reached = data.is_object() ? Call::Read(data, "MaxLevel", int64_t(0)) : 0;
    return std::max({FIRST_LEVEL, reached, Member::Find(call, call.account).level, SoundLevel(call.body)});
}

/// Who was removed stays out for a day.
std::string Removal(const std::string& clan, const std::string& player) {
    return "removed from " + clan + " " + player;
}

bool WasRemovedToday(const Call& call, const std::string& clan) {
    return call.common.rates.Knows(Removal(clan, call.account), call.Now());
}

constexpr int64_t OF_LATE = 7 * DAY; // a small clan may have a quiet weekend

/// Some of the clans where a real member was of late, those of today first. Chance decides, or whoever is
/// busiest would hold all places.
std::vector<Clan> VisitedOfLate(const Call& call, int64_t level) {
    constexpr int64_t MOST = 50; // some are full
    return Clan::All(call,
                     "WHERE GameId = ?1 AND ClanId IN (SELECT ClanId FROM clans WHERE GameId = ?1 AND "
                     "Visited > ?2 AND MinLevel <= ?3 ORDER BY Visited <= ?4, random() LIMIT ?5) "
                     "ORDER BY Visited <= ?4, random()",
                     {call.gameId, call.Now() - OF_LATE, level, call.Now() - DAY, MOST});
}

/// Invented people are always there. The nearer to the caller's level, the more to talk about.
std::vector<Clan> OnlyInventedOfLate(const Call& call) {
    std::vector<Clan> clans = InventedClans(call);
    std::ranges::move(Clan::All(call, "WHERE GameId = ? AND ClanId >= 'i' AND ClanId < 'j' AND Visited <= ?",
                                {call.gameId, call.Now() - OF_LATE}),
                      std::back_inserter(clans));
    std::ranges::stable_sort(clans, std::greater(), &Clan::minLevel);
    return clans;
}

Reply ListMembers(const Call& call, const std::vector<Member>& members, bool withWaiting) {
    Reply list = Reply::array();
    for (const Member& member : members)
        if (withWaiting || member.role != Member::PENDING)
            list.push_back(member.Describe(call));
    return list;
}

} // namespace

Reply SuggestClans(const Call& call) {
    constexpr size_t MOST = 10;
    const int64_t level = LevelOf(call);
    std::vector<Clan> clans = VisitedOfLate(call, level);
    std::ranges::move(OnlyInventedOfLate(call), std::back_inserter(clans));
    const std::string own = Member::Find(call, call.account).clan;
    std::erase_if(clans, [&](const Clan& clan) {
        return clan.minLevel > level || clan.id == own || WasRemovedToday(call, clan.id) ||
               Member::Count(call, clan.id) >= Clan::MOST_MEMBERS;
    });
    clans.resize(std::min(clans.size(), MOST));
    return ListClans(call, clans);
}

Reply SearchClans(const Call& call) {
    constexpr size_t MOST = 30, LONGEST = 200; // bytes
    const std::string sent = call.Text("Keyword"),
                      keyword = InSmallLetters(Trim(std::string_view(sent).substr(0, LONGEST)));
    if (sent.size() > LONGEST)
        return ListClans(call, {}); // no name is as long, and some send a book
    // Who types a whole name means that clan, however many names have it in them.
    std::vector<Clan> clans =
        Clan::All(call,
                  "WHERE GameId = ?1 AND ClanId IN ("
                  "SELECT * FROM (SELECT ClanId FROM clans WHERE GameId = ?1 AND Folded = ?2 "
                  "ORDER BY CaughtUp DESC LIMIT ?3) "
                  "UNION ALL SELECT * FROM (SELECT ClanId FROM clans WHERE GameId = ?1 AND "
                  "instr(Folded, ?2) > 0 ORDER BY CaughtUp DESC LIMIT ?3)) "
                  "ORDER BY Folded <> ?2, +CaughtUp DESC LIMIT ?3",
                  {call.gameId, keyword, int64_t(MOST)});
    for (Clan& clan : InventedClans(call))
        if (clans.size() < MOST && InSmallLetters(clan.name).find(keyword) != std::string::npos)
            clans.push_back(std::move(clan));
    return ListClans(call, clans);
}

Reply CreateClan(const Call& call) {
    constexpr size_t MOST_A_DAY = 3;
    Member caller = Member::Find(call, call.account);
    Clan clan{.id = "c" + ToHex(SecureRandomBytes(12)),
              .language = LanguageOf(call),
              .made = call.Now(),
              .caughtUp = call.Now(),
              .visited = call.Now()};
    Change(clan, call.Record("ClanInfo"));
    if (const auto before = MadeBefore(call, caller, clan.name))
        return {{"Clan", Describe(call, *before)}, {"ClanPlayer", caller.Describe(call)}};
    if (caller.IsIn(caller.clan))
        throw Refusal(Why::Taken, "in a clan already");
    const Json& player = call.Record("ClanPlayer");
    caller.level = SoundLevel(player);
    caller.card = CleanCard(Call::Record(player, "PlayerData"), std::move(caller.card));
    if (caller.level < std::max(FIRST_LEVEL, clan.minLevel))
        throw Refusal(Why::NotAllowed, "the level is too low");
    if (!call.common.rates.Allow("clans " + call.account, MOST_A_DAY, DAY, call.Now()))
        throw Refusal(Why::TooSoon, "too many new clans");
    caller = Found(call, clan, std::move(caller));
    return {{"Clan", Describe(call, clan)}, {"ClanPlayer", caller.Describe(call)}};
}

Reply GetClan(const Call& call) {
    return {{"Clan", Describe(call, FindClan(call, call.Text("ClanId")))}};
}

Reply UpdateClan(const Call& call) {
    const Member caller = Member::Find(call, call.account);
    if (!caller.Leads() || caller.clan != call.Text("ClanId"))
        throw Refusal(Why::NotAllowed, "only for who leads the clan");
    Clan clan = Clan::Find(call, caller.clan).value();
    Change(clan, call.body);
    clan.Save(call);
    return {{"Clan", Describe(call, clan)}};
}

void CatchUpToJoin(const Call& call) {
    constexpr size_t MOST_TRIES_AN_HOUR = 20; // each may wake a clan that has slept for days
    const std::string id = call.Text("ClanId");
    if (Member::Find(call, call.account).clan != id &&
        !call.common.rates.Allow("tries to join " + call.account, MOST_TRIES_AN_HOUR, HOUR, call.Now()))
        throw Refusal(Why::TooSoon, "too many clans");
    if (const auto invented = InventedClan(call, id))
        WriteDown(call, *invented);
    ClanLife::CatchUp(call, id);
    ClanLife::CatchUpWithCaller(call);
}

Reply JoinClan(const Call& call) {
    constexpr size_t MOST_AN_HOUR = 10, MOST_FROM_ONE_PLACE = 10;
    Rates& rates = call.common.rates;
    const Clan clan = FindClan(call, call.Text("ClanId"));
    Member caller = Member::Find(call, call.account);
    const bool isNew = caller.clan != clan.id;
    if (isNew && WasRemovedToday(call, clan.id))
        throw Refusal(Why::TooSoon, "removed today");
    caller.level = std::max(caller.level, SoundLevel(call.body));
    caller.card = CleanCard(call.Record("PlayerData"), std::move(caller.card));
    const Member joined = Join(call, clan, std::move(caller));
    if (isNew && !rates.Allow("joins " + call.account, MOST_AN_HOUR, HOUR, call.Now()))
        throw Refusal(Why::TooSoon, "too many clans"); // which undoes it
    // No single place may fill a clan, or push out all who wait for it.
    if (isNew && !call.machine.empty() &&
        !rates.Allow("comes to " + clan.id + " from " + NetworkOf(call.machine), MOST_FROM_ONE_PLACE, DAY,
                     call.Now()))
        throw Refusal(Why::TooSoon, "too many from one place");
    return {{"ClanPlayer", joined.Describe(call)}};
}

Reply LeaveClan(const Call& call) {
    return {{"ClanPlayer", Leave(call).Describe(call)}};
}

Reply GetClanPlayers(const Call& call) {
    const Clan clan = FindClan(call, call.Text("ClanId"));
    const std::vector<Member> members =
        Clan::Find(call, clan.id) ? Member::Of(call, clan.id) : InventedMembers(call, clan);
    return {{"ClanPlayerList", ListMembers(call, members, Member::Find(call, call.account).IsIn(clan.id))}};
}

Reply GetMyClan(const Call& call) {
    const Member caller = Member::Find(call, call.account);
    Reply reply = {{"ClanPlayer", caller.Describe(call)}};
    if (!caller.IsIn(caller.clan))
        return reply;
    if (call.Flag("IncludeClanPlayers"))
        reply["ClanPlayerList"] = ListMembers(call, Member::Of(call, caller.clan), true);
    if (call.Flag("IncludeChats"))
        reply["ClanChatList"] = service::Describe(call, Message::After(call, caller.clan, 0));
    return reply;
}

Reply UpdateClanPlayer(const Call& call) {
    Member caller = Member::Find(call, call.account);
    if (caller.clan.empty() || caller.clan != call.Text("ClanId"))
        throw Refusal(Why::NotAllowed, "not in that clan");
    caller.level = std::max(caller.level, SoundLevel(call.body));
    if (call.body.contains("PlayerData"))
        caller.card = CleanCard(call.Record("PlayerData"), std::move(caller.card));
    caller.Save(call);
    return {{"ClanPlayer", caller.Describe(call)}};
}

Reply PromoteClanPlayer(const Call& call) {
    if (const std::string clan = call.Text("ClanId");
        clan.empty() || Member::Find(call, call.account).clan != clan)
        throw Refusal(Why::NotAllowed, "not in that clan");
    return {{"ClanPlayer", Promote(call, call.Text("PlayerIdToUpdate"), call.Text("Role")).Describe(call)}};
}

Reply KickClanPlayer(const Call& call) {
    const Member removed = Remove(call, call.Text("PlayerIdToKick"));
    if (removed.role != Member::PENDING)
        call.common.rates.Allow(Removal(removed.lastClan, removed.id), 1, DAY, call.Now());
    return {{"RemovedPlayer", removed.Describe(call)}};
}

} // namespace orbrush::service
