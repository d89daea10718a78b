#pragma once

#include "service/chat/message.h"
#include "service/clans/clan.h"
#include "service/clans/member.h"

#include <functional>
#include <map>

namespace orbrush::service {

/// To join: the people, with what somebody who doesn't exist does in his clan.
/// What the invented members of a clan have done since somebody last looked. They do it by the same ways as
/// real players, each thing at its own time. All of it is drawn, so it makes no difference how often one
/// looks.
class ClanLife {
public:
    /// Nothing happens in a clan that isn't written down.
    static void CatchUp(const Call& call, const std::string& clan);
    /// In the caller's clan, where he is seen by that.
    static void CatchUpWithCaller(const Call& call);

    using Deed = std::function<void(const Call& then)>; // the call is the real one, at another time
    /// What was done before is passed over. What lies ahead comes when somebody looks then.
    void At(int64_t time, Deed deed);
    /// The invented members who are awake, in an order that the fate draws.
    std::vector<Person> Mates(int64_t time, Fate order, const std::string& butNot = {}) const;
    /// Also those who sleep.
    std::vector<Person> AllMates(Fate order) const;
    /// What somebody is called today.
    std::string NameOf(const std::string& player) const;

    const Call& call;
    const Clan clan; // as it was found
    const Fate fate;
    const int64_t since, talkSince; // who was away for long has missed what was said

private:
    ClanLife(const Call& call, Clan clan);
    void Live();
    void ReactAfter(int64_t date);

    std::multimap<int64_t, Deed> ahead; // of what is written down
    int64_t quietUntil;                 // nobody does anything before; plans end with the hour
};

// What fills a clan's days, a file each. They plan what happens by itself, and answer what is written.

void PlanTalk(ClanLife& life);
void AnswerText(ClanLife& life, const Message& text);
void Welcome(ClanLife& life, const Message& joined);

void PlanRequests(ClanLife& life);
void PlanThanks(ClanLife& life);
void AnswerRequest(ClanLife& life, const Message& request);

void PlanComingAndGoing(ClanLife& life);
void LetIn(ClanLife& life, const Message& wantsToJoin);

} // namespace orbrush::service
