#pragma once

#include "service/clans/helps.h"
#include "service/wire/call.h"

#include <optional>

namespace orbrush::service {

struct Clan {
    static constexpr const char *OPEN = "Open", *CLOSED = "Closed";
    static constexpr int64_t MOST_MEMBERS = 50;

    std::string id, name, description, type = OPEN;
    int64_t icon = 1, minLevel = 0;
    std::string language; // in which its invented members write
    int64_t made = 0, caughtUp = 0;
    Helps helps;
    int64_t quietUntil = 0; // nobody invented does anything in it before
    int64_t visited = 0;    // when a real member was last there, within the hour

    bool IsInvented() const { return id.starts_with('i'); } // real ones have longer ids, and begin with a c
    /// Of those that are written down.
    static std::optional<Clan> Find(const Call& call, const std::string& id);
    static std::vector<Clan> All(const Call& call, const char* sqlAfterFrom,
                                 std::initializer_list<Database::Value> values);
    /// Whatever has changed in it, those who live there have to think anew, unless they just have.
    void Save(const Call& call, int64_t quietUntil = 0) const;
    /// By the caller, who is a member.
    static void Visit(const Call& call, const std::string& id);
    /// With its members and all that was said.
    void End(const Call& call) const;

    Reply Describe(int64_t members, int64_t now) const;
};

} // namespace orbrush::service
