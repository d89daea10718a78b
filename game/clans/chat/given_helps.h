#pragma once

#include "game/clans/clan_records.h"

#include <set>

namespace orbrush {

/// Each help that the player gives brings coins, once and for all. The service takes one only once, but its
/// answer may be lost, or the game end before it comes: so it is noted first, and settled by what the clan's
/// chat tells later.
class GivenHelps {
public:
    static constexpr const char* PP_KEY = "ChatManager.Helps";
    static constexpr int REWARD = 5; // gems

    void Load();
    bool IsUnderWay(const std::string& messageId) const { return underWay.contains(messageId); }
    void Begin(const std::string& messageId);
    void Taken(const std::string& messageId);
    /// Refused or lost: nobody knows which.
    void Unanswered(const std::string& messageId) { underWay.erase(messageId); }

    /// Those that a list can settle which is asked for now.
    std::set<std::string> Open() const;
    void Settle(const std::set<std::string>& helps, const std::vector<ClanChat>& chat);

private:
    void Save() const;
    std::set<std::string> noted, underWay; // messages of requests
};

} // namespace orbrush
