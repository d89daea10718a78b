#include "service/clans/membership.h"

#include "service/chat/message.h"

#include <algorithm>

namespace orbrush::service {
namespace {

void BeIn(const Call& call, Member& member, const Clan& clan, const char* role) {
    member.clan = clan.id;
    member.role = role;
    member.joined = call.Now();
    member.helps = {};
    member.Save(call);
}

void BeOut(const Call& call, Member& member) {
    member.lastClan = member.clan;
    member.clan.clear();
    member.Save(call);
}

void TakeBackRequest(const Call& call, Member& member) {
    Message::Remove(call, member.clan, Message::WANTS_TO_JOIN, member.id);
    BeOut(call, member);
}

void CheckRoom(const Call& call, const std::string& clan) {
    if (Member::Count(call, clan) >= Clan::MOST_MEMBERS)
        throw Refusal(Why::Taken, "the clan is full");
}

/// The oldest request gives way.
void MakeRoomToWait(const Call& call, const std::string& clan) {
    constexpr size_t MOST = 20;
    std::vector<Member> waiting = Member::Of(call, clan);
    std::erase_if(waiting, [](const Member& member) { return member.role != Member::PENDING; });
    if (waiting.size() >= MOST)
        TakeBackRequest(call, waiting.front());
}

/// Who comes and goes again and again leaves a single row, and all of them together a few, or strangers would
/// push out what members have said.
void NoteMove(const Call& call, const std::string& clan, const char* type, const Member& member, Json roles) {
    for (const char* before : {Message::JOINED, Message::LEFT})
        Message::Remove(call, clan, before, member.id);
    Message::Note(call, clan, type, member.id, std::move(roles));
    constexpr int64_t MOST = 30;
    call.Run("DELETE FROM messages WHERE GameId = ?1 AND ClanId = ?2 AND Date IN (SELECT Date FROM messages "
             "WHERE GameId = ?1 AND ClanId = ?2 AND Type IN ('MemberJoin', 'MemberLeft') "
             "ORDER BY Date DESC LIMIT -1 OFFSET ?3)",
             {call.gameId, clan, MOST});
}

void Depart(const Call& call, Member& member) {
    const std::string clan = member.clan;
    BeOut(call, member);
    Message::Remove(call, clan, Message::HELP_WANTED, member.id);
    if (member.IsNew(call.Now())) // or strangers could come by turns, and leave nothing but their own words
        Message::Remove(call, clan, Message::TEXT, member.id, member.joined);
    NoteMove(call, clan, Message::LEFT, member, {{"MemberLeftPlayerRole", member.role}});
}

void ChangeRole(const Call& call, Member& member, const std::string& role) {
    const std::string before = std::exchange(member.role, role);
    member.Save(call);
    Message::Note(call, member.clan, Message::ROLE_CHANGED, member.id,
                  {{"OldRole", before}, {"NewRole", role}});
}

/// After a leader, whoever helped him lead, else who is there longest.
void FollowLeader(const Call& call, const std::string& clan) {
    std::vector<Member> members = Member::Of(call, clan);
    std::erase_if(members, [](const Member& member) { return member.role == Member::PENDING; });
    if (members.empty())
        return Clan::Find(call, clan).value().End(call);
    const auto coLeader = std::ranges::find(members, Member::CO_LEADER, &Member::role);
    Member& next = coLeader == members.end() ? members.front() : *coLeader;
    ChangeRole(call.As(next.id, call.Now()), next, Member::LEADER);
}

/// The caller, who has to lead the clan for what he wants.
Member Leading(const Call& call) {
    Member caller = Member::Find(call, call.account);
    if (!caller.Leads())
        throw Refusal(Why::NotAllowed, "only for who leads a clan");
    return caller;
}

} // namespace

Member Found(const Call& call, const Clan& clan, Member who) {
    if (!who.clan.empty())
        TakeBackRequest(call, who);
    clan.Save(call);
    BeIn(call, who, clan, Member::LEADER);
    Message::Note(call, clan.id, Message::ROLE_CHANGED, who.id,
                  {{"OldRole", who.role}, {"NewRole", who.role}});
    return who;
}

Member Join(const Call& call, const Clan& clan, Member who) {
    const bool isOpen = clan.type == Clan::OPEN;
    if (who.IsIn(clan.id) || (who.WaitsFor(clan.id) && !isOpen)) {
        who.Save(call); // he may have a new face
        return who;
    }
    if (who.IsIn(who.clan))
        throw Refusal(Why::Taken, "in another clan");
    if (who.level < clan.minLevel)
        throw Refusal(Why::NotAllowed, "the level is too low");
    CheckRoom(call, clan.id);
    if (!who.clan.empty())
        TakeBackRequest(call, who);
    if (!isOpen)
        MakeRoomToWait(call, clan.id);
    BeIn(call, who, clan, isOpen ? Member::MEMBER : Member::PENDING);
    if (isOpen)
        NoteMove(call, clan.id, Message::JOINED, who, {{"Role", who.role}});
    else
        Message::Note(call, clan.id, Message::WANTS_TO_JOIN, who.id, {{"Role", who.role}});
    return who;
}

Member Leave(const Call& call) {
    Member member = Member::Find(call, call.account);
    if (member.clan.empty())
        return member;
    if (member.role == Member::PENDING) {
        TakeBackRequest(call, member);
        return member;
    }
    const std::string clan = member.clan;
    Depart(call, member);
    if (member.role == Member::LEADER || Member::Count(call, clan) == 0)
        FollowLeader(call, clan);
    return member;
}

Member Promote(const Call& call, const std::string& player, const std::string& role) {
    const Member caller = Leading(call);
    Member member = Member::Find(call, player);
    if (member.clan != caller.clan)
        throw Refusal(Why::Unknown, "no such member");
    if (member.role == role)
        return member;
    if (member.role == Member::PENDING && role == Member::MEMBER) {
        CheckRoom(call, caller.clan);
        Message::Remove(call, caller.clan, Message::WANTS_TO_JOIN, player);
        BeIn(call, member, Clan::Find(call, caller.clan).value(), Member::MEMBER);
        NoteMove(call, caller.clan, Message::JOINED, member, {{"Role", role}});
        return member;
    }
    const bool isUp = member.role == Member::MEMBER && role == Member::CO_LEADER;
    const bool isDown = member.role == Member::CO_LEADER && role == Member::MEMBER;
    if (caller.role != Member::LEADER || (!isUp && !isDown))
        throw Refusal(Why::NotAllowed, "no such change of roles");
    const std::vector<Member> members = Member::Of(call, caller.clan);
    if (isUp && std::ranges::find(members, role, &Member::role) != members.end())
        throw Refusal(Why::Taken, "the clan has a co-leader");
    ChangeRole(call, member, role);
    return member;
}

Member Remove(const Call& call, const std::string& player) {
    const Member caller = Leading(call);
    Member member = Member::Find(call, player);
    if (member.clan.empty() && member.lastClan == caller.clan)
        return member; // the first reply was lost
    if (member.clan != caller.clan)
        throw Refusal(Why::Unknown, "no such member");
    if (player == caller.id || member.role == Member::LEADER)
        throw Refusal(Why::NotAllowed, "the leader stays");
    if (member.role == Member::PENDING)
        TakeBackRequest(call, member);
    else
        Depart(call, member);
    return member;
}

} // namespace orbrush::service
