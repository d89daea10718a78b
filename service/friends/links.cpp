#include "service/friends/links.h"

#include "service/time_spans.h"
#include "service/wire/public_text.h"

namespace orbrush::service {
namespace {

constexpr int64_t REFERRAL_COINS = 10, MOST_LINKS = 500; // in one reply
constexpr size_t MOST_NEW_A_DAY = 50;                    // of who makes them

/// The claim's name is longer than any that a game can make. A player comes only once. Who has no login yet
/// may still be anybody.
constexpr const char* TAKE_GIFTS =
    "INSERT OR IGNORE INTO claims SELECT GameId, FriendId, 'gift for bringing ' || UserId, ?3 FROM links "
    "WHERE GameId = ?1 AND FriendId = ?2 AND IsReferral AND EXISTS (SELECT 1 FROM logins WHERE logins.UserId "
    "= "
    "links.UserId) AND rowid = (SELECT min(rowid) FROM links AS own WHERE own.GameId = links.GameId AND "
    "own.UserId = links.UserId AND own.IsReferral)";

/// Both are called as their accounts are: what a request says could be anybody's name.
constexpr const char* ALL =
    "SELECT UserId, FriendId, (SELECT Name FROM accounts WHERE accounts.UserId = links.UserId), UserDp, "
    "(SELECT Name FROM accounts WHERE accounts.UserId = links.FriendId), FriendDp, IsReferral, "
    "EXISTS (SELECT 1 FROM claims WHERE GameId = ?1 AND UserId = ?2 AND Session = ?3 AND "
    "Name = 'gift for bringing ' || links.UserId) FROM links WHERE rowid IN "
    "(SELECT rowid FROM links WHERE GameId = ?1 AND UserId = ?2 UNION ALL "
    "SELECT rowid FROM links WHERE GameId = ?1 AND FriendId = ?2) ORDER BY rowid DESC LIMIT ?4";

Reply Describe(const Call& call, const Database::Row& row, bool hasGift) {
    Reply link = {{"GameId", call.gameId},
                  {"UserId", row.Text(0)},
                  {"FriendId", row.Text(1)},
                  {"UserDp", row.Text(3)},
                  {"FriendDp", row.Text(5)},
                  {"UserName", row.Text(2)},
                  {"FriendName", row.Text(4)},
                  {"IsReferral", row.Number(6) != 0},
                  {"UserLevel", 0}};
    constexpr int COMPLETED = 1;
    if (hasGift)
        link["FriendRewards"] = {
            {{"rewardType", 0}, {"Level", 0}, {"Coins", REFERRAL_COINS}, {"taskStatus", COMPLETED}}};
    return link;
}

} // namespace

Reply GetLinks(const Call& call) {
    call.Run(TAKE_GIFTS, {call.gameId, call.account, call.session});
    Reply links = Reply::array();
    for (const auto& row : call.Run(ALL, {call.gameId, call.account, call.session, MOST_LINKS}))
        links.push_back(Describe(call, row, row.Number(7) != 0));
    return {{"linkFriends", links}};
}

Reply SaveLink(const Call& call) {
    const std::string other = call.Text("FriendId");
    if (other.empty() || other == call.account)
        throw Refusal(Why::Unsound, "nobody's friend");
    if (call.Run("SELECT 1 FROM accounts WHERE GameId = ? AND UserId = ?", {call.gameId, other}).empty())
        throw Refusal(Why::Unknown, "unknown account");
    // Ids can be read on each board, and who makes friends with all of them is no friend.
    const bool isNew = call.Run("SELECT 1 FROM links WHERE GameId = ? AND UserId = ? AND FriendId = ?",
                                {call.gameId, call.account, other})
                           .empty();
    if (isNew && !call.common.rates.Allow("friends " + call.account, MOST_NEW_A_DAY, DAY, call.Now()))
        throw Refusal(Why::TooSoon, "too many friends");
    const auto text = [&](const char* name) { return PublicName(call.Text(name)); };
    const auto saved =
        call.Run("INSERT INTO links (GameId, UserId, FriendId, UserDp, FriendDp, IsReferral) "
                 "VALUES (?, ?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET UserDp = excluded.UserDp, "
                 "FriendDp = excluded.FriendDp, IsReferral = max(IsReferral, excluded.IsReferral) "
                 "RETURNING UserId, FriendId, (SELECT Name FROM accounts WHERE accounts.UserId = "
                 "links.UserId), UserDp, (SELECT Name FROM accounts WHERE accounts.UserId = "
                 "links.FriendId), FriendDp, IsReferral",
                 {call.gameId, call.account, other, text("UserDp"), text("FriendDp"),
                  int64_t(call.Flag("IsReferral"))});
    return {{"linkFriend", Describe(call, saved.at(0), false)}};
}

Reply LinkedFriends(const Call& call, const std::string& provider) {
    Reply friends = Reply::array();
    for (const auto& row : call.Run(
             "SELECT Subject, (SELECT Name FROM accounts WHERE accounts.UserId = Other), Dp, "
             "coalesce((SELECT json_extract(UserData, "
             "'$.MaxLevel') FROM records "
             "WHERE records.GameId = ?1 AND records.UserId = Other), 1), Other FROM (SELECT UserId AS Other, "
             "UserDp AS Dp FROM links WHERE GameId = ?1 AND FriendId = ?2 UNION ALL "
             "SELECT FriendId, FriendDp FROM links WHERE GameId = ?1 AND UserId = ?2) JOIN logins ON "
             "logins.UserId = Other AND "
             "Provider = ?3 GROUP BY Other LIMIT ?4",
             {call.gameId, call.account, provider, MOST_LINKS}))
        friends.push_back({{"Id", row.Text(0)},
                           {"Name", row.Text(1)},
                           {"FirstName", row.Text(1).substr(0, row.Text(1).find(' '))},
                           {"LastName", ""},
                           {"Face", std::atoi(row.Text(2).c_str())},
                           {"UserId", row.Text(4)},
                           {"MaxLevel", row.Number(3)}});
    return friends;
}

} // namespace orbrush::service
