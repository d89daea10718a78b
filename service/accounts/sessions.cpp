#include "service/accounts/sessions.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"

namespace orbrush::service {
namespace {

void DeleteAccount(Database& database, const std::string& account) {
    for (const char* sql :
         {"DELETE FROM scores WHERE UserId = ?", "DELETE FROM records WHERE UserId = ?",
          "DELETE FROM devices WHERE UserId = ?", "DELETE FROM links WHERE ? IN (UserId, FriendId)",
          "DELETE FROM board_players WHERE UserId = ?", "DELETE FROM accounts WHERE UserId = ?"})
        database.Run(sql, {account});
}

} // namespace

std::string Sessions::HashOf(const std::string& session) {
    constexpr size_t SHORTEST = 40, LONGEST = 200;
    if (session.size() < SHORTEST || session.size() > LONGEST)
        throw Refusal(Why::Unsound, "no sound session");
    return ToHex(Sha256(session));
}

std::string Sessions::Use(Common& common, const std::string& hash) {
    const auto found = common.database.Run("SELECT UserId, Replaces FROM sessions WHERE Hash = ?", {hash});
    if (found.empty())
        return {};
    if (const std::string& replaced = found[0].Text(1); !replaced.empty()) {
        End(common, replaced);
        common.database.Run("UPDATE sessions SET Replaces = '' WHERE Hash = ?", {hash});
    }
    return found[0].Text(0);
}

void Sessions::Begin(const Call& call, const std::string& hash, const std::string& account,
                     const std::string& replaces) {
    const auto found = call.Run("SELECT UserId FROM sessions WHERE Hash = ?", {hash});
    if (!found.empty() && found[0].Text(0) != account)
        throw Refusal(Why::Unsound, "the session is in use");
    if (found.empty())
        call.Run("INSERT INTO sessions VALUES (?, ?, ?, ?)", {call.gameId, hash, account, replaces});
}

void Sessions::End(Common& common, const std::string& hash) {
    Database& database = common.database;
    const auto found = database.Run("SELECT UserId FROM sessions WHERE Hash = ?", {hash});
    if (found.empty())
        return;
    for (const char* sql : {"DELETE FROM sessions WHERE Hash = ?", "DELETE FROM proofs WHERE Session = ?",
                            "DELETE FROM codes WHERE Session = ?"})
        database.Run(sql, {hash});
    const std::string& account = found[0].Text(0);
    if (database
            .Run("SELECT 1 FROM logins WHERE UserId = ?1 UNION ALL SELECT 1 FROM sessions WHERE UserId = ?1",
                 {account})
            .empty())
        DeleteAccount(database, account);
}

} // namespace orbrush::service
