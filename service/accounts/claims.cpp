#include "service/accounts/claims.h"

namespace orbrush::service {

bool IsClaimedByCaller(const Call& call, const std::string& name) {
    call.Run("INSERT OR IGNORE INTO claims VALUES (?, ?, ?, ?)",
             {call.gameId, call.account, name, call.session});
    return !call.Run("SELECT 1 FROM claims WHERE GameId = ? AND UserId = ? AND Name = ? AND Session = ?",
                     {call.gameId, call.account, name, call.session})
                .empty();
}

Reply Claim(const Call& call) {
    constexpr size_t MOST = 60, LONGEST = 40;
    constexpr int64_t MOST_OF_ALL = 15'000; // paid passes have 700 a year
    const auto names = call.body.find("Names");
    if (names == call.body.end() || !names->is_array() || names->size() > MOST)
        throw Refusal(Why::Unsound, "no sound list of names");
    if (call.Run("SELECT count(*) FROM claims WHERE GameId = ? AND UserId = ?", {call.gameId, call.account})
            .at(0)
            .Number(0) >= MOST_OF_ALL)
        throw Refusal(Why::Taken, "too many claims"); // the game then pays out
    Reply mine = Reply::array();
    for (const Json& each : *names) {
        const std::string name = each.is_string() ? each.get<std::string>() : "";
        if (name.empty() || name.size() > LONGEST)
            throw Refusal(Why::Unsound, "no sound name");
        if (IsClaimedByCaller(call, name))
            mine.push_back(name);
    }
    return {{"Mine", mine}};
}

} // namespace orbrush::service
