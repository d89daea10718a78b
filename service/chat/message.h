#pragma once

#include "service/wire/call.h"

#include <optional>

namespace orbrush::service {

/// One row of a clan's chat: what somebody writes, how he asks for help, or a note on who came and went.
struct Message {
    static constexpr const char *TEXT = "Text", *HELP_WANTED = "GiftRequest", *JOINED = "MemberJoin",
                                *LEFT = "MemberLeft", *ROLE_CHANGED = "RoleChange";
    static constexpr const char* WANTS_TO_JOIN = "JoinRequest"; // for the game also a "MemberJoin"
    static constexpr int64_t HELPS = 3, HELP_ENDS_AFTER = 47 * 3600;
    static constexpr size_t LONGEST_TEXT = 300;

    std::string clan;
    int64_t date; // in milliseconds, different for each of a clan
    std::string type, player;
    Json data;

    std::string Id() const { return clan + "-" + std::to_string(date); }
    bool IsOpen(int64_t now) const { return date > (now - HELP_ENDS_AFTER) * 1000; } // when it asks for help

    /// Writes it down now, or right after the newest one.
    static Message Add(const Call& call, const std::string& clan, const char* type, const std::string& player,
                       Json data);
    /// Tells of the roles as the game reads them. Whoever did it to the player is the caller.
    static void Note(const Call& call, const std::string& clan, const char* type, const std::string& player,
                     Json roles);
    static void Remove(const Call& call, const std::string& clan, const char* type, const std::string& player,
                       int64_t since = 0);
    /// Who writes on and on pushes out his own lines, and not what others have said.
    static void RemoveFirstLines(const Call& call, const std::string& clan, const std::string& player);
    /// The same for all together who are new in the clan, unless it is as new itself. What they said when
    /// they were there before stays.
    static void RemoveFirstLinesOfStrangers(const Call& call, const std::string& clan);
    /// By their number alone, for a clock may be wrong.
    static void RemoveOld(const Call& call, const std::string& clan);
    /// Once a clock was put back that ran ahead: what people have written by it counts as written now. What
    /// invented ones did hasn't happened yet, but for those who still wait to be let in. Whoever wants help
    /// asks again.
    static void BringBackFromAhead(const Call& call, const std::string& clan);

    static std::optional<Message> Find(const Call& call, const std::string& clan, const std::string& id);
    /// Those after a date that still count, the newest first. Who wants to join comes before what is too much
    /// for the game.
    static std::vector<Message> After(const Call& call, const std::string& clan, int64_t date);
    static int64_t NewestDate(const Call& call, const std::string& clan);
};

/// As the game reads them. A player's own request for help is only for the device that has made it: each
/// would take what came.
Reply Describe(const Call& call, const std::vector<Message>& messages);

} // namespace orbrush::service
