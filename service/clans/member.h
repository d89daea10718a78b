#pragma once

#include "service/clans/helps.h"
#include "service/time_spans.h"
#include "service/wire/call.h"

#include <optional>

namespace orbrush::service {

/// How a player stands in a clan: his own, or the one that he would like to join.
struct Member {
    static constexpr const char *LEADER = "Leader", *CO_LEADER = "CoLeader", *MEMBER = "Member",
                                *PENDING = "Pending";
    /// How long somebody is new, and his words go with him: until whoever leads the clan will have read them.
    static constexpr int64_t NEW_FOR = 2 * DAY;

    std::string id, clan, role; // without a clan the role says nothing
    int64_t joined = 0, level = 0;
    Json card = Json::object();
    Helps helps; // in this clan
    std::string lastClan;
    int64_t asked = 0; // when he last wanted help

    /// Somebody of whom nothing is known is in no clan.
    static Member Find(const Call& call, const std::string& id);
    /// Also those who wait, the longest there first.
    static std::vector<Member> Of(const Call& call, const std::string& clan);
    static int64_t Count(const Call& call, const std::string& clan);
    void Save(const Call& call) const;

    bool IsIn(const std::string& clan) const {
        return !clan.empty() && this->clan == clan && role != PENDING;
    }
    bool WaitsFor(const std::string& clan) const {
        return !clan.empty() && this->clan == clan && role == PENDING;
    }
    bool IsNew(int64_t now) const { return joined > now - NEW_FOR; }
    bool Leads() const { return !clan.empty() && (role == LEADER || role == CO_LEADER); }

    Reply Describe(const Call& call) const;
};

} // namespace orbrush::service
