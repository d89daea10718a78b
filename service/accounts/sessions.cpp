#include "service/accounts/sessions.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "service/clans/membership.h"

namespace orbrush::service {
namespace {

constexpr int64_t MOST_SESSIONS = 20; // of one account

void DeleteAccount(const Call& call, const std::string& gameId, const std::string& account) {
    Call leaving = call.As(account, call.Now());
    leaving.gameId = gameId;
    Leave(leaving); // or the clan would keep somebody who never comes again
    for (const char* sql : {"DELETE FROM scores WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM records WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM devices WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM links WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM links WHERE GameId = ? AND FriendId = ?",
                            "DELETE FROM claims WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM entries WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM board_players WHERE GameId = ? AND UserId = ?",
                            "DELETE FROM members WHERE GameId = ? AND PlayerId = ?",
                            "DELETE FROM accounts WHERE GameId = ? AND UserId = ?"})
        call.Run(sql, {gameId, account});
}

} // namespace

std::string Sessions::HashOf(const std::string& session) {
    constexpr size_t SHORTEST = 40, LONGEST = 200;
    if (session.size() < SHORTEST || session.size() > LONGEST)
        throw Refusal(Why::Unsound, "no sound session");
    return ToHex(Sha256(session));
}

std::string Sessions::Use(const Call& call, const std::string& hash) {
    const auto found = call.Run("SELECT UserId, Replaces FROM sessions WHERE Hash = ?", {hash});
    if (found.empty())
        return {};
    if (const std::string& replaced = found[0].Text(1); !replaced.empty()) {
        End(call, replaced);
        call.Run("UPDATE sessions SET Replaces = '' WHERE Hash = ?", {hash});
    }
    return found[0].Text(0);
}

void Sessions::Begin(const Call& call, const std::string& hash, const std::string& account,
                     const std::string& replaces) {
    const auto found = call.Run("SELECT UserId FROM sessions WHERE Hash = ?", {hash});
    if (!found.empty()) {
        if (found[0].Text(0) != account)
            throw Refusal(Why::Unsound, "the session is in use");
        return;
    }
    call.Run("INSERT INTO sessions VALUES (?, ?, ?, ?)", {call.gameId, hash, account, replaces});
    for (const auto& old : call.Run("SELECT Hash FROM sessions WHERE UserId = ? ORDER BY rowid DESC LIMIT -1 "
                                    "OFFSET ?",
                                    {account, MOST_SESSIONS}))
        End(call, old.Text(0));
}

void Sessions::End(const Call& call, const std::string& hash) {
    const auto found = call.Run("SELECT GameId, UserId FROM sessions WHERE Hash = ?", {hash});
    if (found.empty())
        return;
    for (const char* sql : {"DELETE FROM sessions WHERE Hash = ?", "DELETE FROM proofs WHERE Session = ?",
                            "DELETE FROM codes WHERE Session = ?", "DELETE FROM news WHERE Session = ?"})
        call.Run(sql, {hash});
    const std::string& account = found[0].Text(1);
    if (call.Run("SELECT 1 FROM logins WHERE UserId = ?1 UNION ALL SELECT 1 FROM sessions WHERE UserId = ?1",
                 {account})
            .empty())
        DeleteAccount(call, found[0].Text(0), account);
}

} // namespace orbrush::service
