#include "service/chat/message.h"

#include "service/clans/member.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr int64_t MOST = 150; // which the game shows

std::vector<Message> Read(const Call& call, const std::string& clan, const char* sqlAfterClan,
                          std::initializer_list<Database::Value> values) {
    const std::string sql =
        std::string("SELECT Date, Type, PlayerId, Data FROM messages WHERE GameId = ? AND ClanId = ? AND ") +
        sqlAfterClan;
    std::vector<Message> messages;
    for (const auto& row : call.Run(sql.c_str(), values))
        messages.push_back({clan, row.Number(0), row.Text(1), row.Text(2), Parse(row.Text(3))});
    return messages;
}

std::string FormatDate(int64_t milliseconds) {
    return FormatText(
        DateTime{DateTime::UNIX_EPOCH + milliseconds * (TimeSpan::TICKS_PER_SECOND / 1000), DateKind::Utc});
}

/// That of today, or the last one of who has left.
Json CardOf(const Call& call, const std::string& player, const Json& then) {
    const Json card = Member::Find(call, player).card;
    return card.empty() ? then : card;
}

Reply DescribeHelp(const Call& call, const Message& message) {
    Reply donors = Reply::array();
    for (const auto& row : call.Run("SELECT Donor, Date FROM donations WHERE GameId = ? AND ClanId = ? AND "
                                    "Request = ? ORDER BY Date",
                                    {call.gameId, message.clan, message.date}))
        donors.push_back(
            {{"PlayerId", row.Text(0)}, {"DateDonated", FormatDate(row.Number(1) * 1000)}, {"Count", 1}});
    Reply help = {{"RequestItem", "Moves_5"}, {"MaxCount", Message::HELPS}, {"MaxDonationPerPlayer", 1}};
    if (!donors.empty()) {
        help["Count"] = donors.size();
        help["DonorList"] = donors;
    }
    return help;
}

Reply DescribeNote(const Call& call, const Message& message, const std::string& type) {
    Reply note = message.data.at("Roles");
    note[type + "PlayerId"] = message.player;
    note[type + "PlayerData"] = CardOf(call, message.player, message.data.at("Card"));
    if (const auto approver = message.data.find("Approver"); approver != message.data.end()) {
        note["ApproverPlayerId"] = *approver;
        note["ApproverPlayerData"] = CardOf(call, *approver, message.data.at("ApproverCard"));
    }
    return note;
}

Reply Describe(const Call& call, const Message& message) {
    const std::string type = message.type == Message::WANTS_TO_JOIN ? Message::JOINED : message.type;
    Reply data;
    if (type == Message::TEXT)
        data = {{"Message", message.data.at("Message")}};
    else if (type == Message::HELP_WANTED)
        data = DescribeHelp(call, message);
    else
        data = DescribeNote(call, message, type);
    return {{"ClanId", message.clan},
            {"Type", type},
            {"PlayerId", message.player},
            {"MessageId", message.Id()},
            {type + "Data", data}};
}

} // namespace

Message Message::Add(const Call& call, const std::string& clan, const char* type, const std::string& player,
                     Json data) {
    const int64_t now = (call.now.ticks - DateTime::UNIX_EPOCH) / (TimeSpan::TICKS_PER_SECOND / 1000);
    Message message{clan, std::max(now, NewestDate(call, clan) + 1), type, player, std::move(data)};
    call.Run("INSERT INTO messages VALUES (?, ?, ?, ?, ?, ?)",
             {call.gameId, clan, message.date, message.type, player, Write(message.data)});
    return message;
}

void Message::Note(const Call& call, const std::string& clan, const char* type, const std::string& player,
                   Json roles) {
    Json data = {{"Roles", std::move(roles)}, {"Card", Member::Find(call, player).card}};
    if (player != call.account) {
        data["Approver"] = call.account;
        data["ApproverCard"] = Member::Find(call, call.account).card;
    }
    Add(call, clan, type, player, std::move(data));
}

void Message::Remove(const Call& call, const std::string& clan, const char* type, const std::string& player,
                     int64_t since) {
    call.Run("DELETE FROM messages WHERE GameId = ? AND ClanId = ? AND Type = ? AND PlayerId = ? AND "
             "Date >= ?",
             {call.gameId, clan, type, player, since * 1000});
}

void Message::RemoveFirstLines(const Call& call, const std::string& clan, const std::string& player) {
    constexpr int64_t MOST_OF_ONE = 100;
    call.Run("DELETE FROM messages WHERE GameId = ?1 AND ClanId = ?2 AND Date IN (SELECT Date FROM messages "
             "WHERE GameId = ?1 AND ClanId = ?2 AND Type = ?3 AND PlayerId = ?4 "
             "ORDER BY Date DESC LIMIT -1 OFFSET ?5)",
             {call.gameId, clan, TEXT, player, MOST_OF_ONE});
}

void Message::RemoveFirstLinesOfStrangers(const Call& call, const std::string& clan) {
    constexpr int64_t MOST = 40;
    // There are hardly ever any, and a DELETE that has to search costs as much as all else that a line does.
    for (const auto& line :
         call.Run("SELECT Date FROM messages WHERE GameId = ?1 AND ClanId = ?2 AND Type = ?3 AND "
                  "(SELECT Joined FROM members WHERE GameId = ?1 AND ClanId = ?2 AND PlayerId = "
                  "messages.PlayerId) BETWEEN ?4 + 1 AND Date / 1000 AND (SELECT Made FROM clans WHERE "
                  "GameId = ?1 AND ClanId = ?2) < ?4 "
                  "ORDER BY Date DESC LIMIT -1 OFFSET ?5",
                  {call.gameId, clan, TEXT, call.Now() - Member::NEW_FOR, MOST}))
        call.Run("DELETE FROM messages WHERE GameId = ? AND ClanId = ? AND Date = ?",
                 {call.gameId, clan, line.Number(0)});
}

void Message::RemoveOld(const Call& call, const std::string& clan) {
    constexpr int64_t MOST_KEPT = 300;
    for (const auto& last : call.Run("SELECT Date FROM messages WHERE GameId = ? AND ClanId = ? "
                                     "ORDER BY Date DESC LIMIT 1 OFFSET ?",
                                     {call.gameId, clan, MOST_KEPT})) {
        call.Run("DELETE FROM messages WHERE GameId = ? AND ClanId = ? AND Type <> 'JoinRequest' AND "
                 "Date <= ?",
                 {call.gameId, clan, last.Number(0)});
        call.Run("DELETE FROM donations WHERE GameId = ? AND ClanId = ? AND Request <= ?",
                 {call.gameId, clan, last.Number(0)});
    }
}

void Message::BringBackFromAhead(const Call& call, const std::string& clan) {
    const int64_t now = call.Now() * 1000;
    const auto ahead = Read(call, clan, "Date > ? ORDER BY Date", {call.gameId, clan, now});
    for (const char* sql : {"DELETE FROM messages WHERE GameId = ? AND ClanId = ? AND Date > ?",
                            "DELETE FROM donations WHERE GameId = ? AND ClanId = ? AND Request > ?"})
        call.Run(sql, {call.gameId, clan, now});
    for (const Message& each : ahead)
        if (each.type == WANTS_TO_JOIN || (each.type != HELP_WANTED && !call.common.people.Find(each.player)))
            Add(call, clan, each.type.c_str(), each.player, each.data);
}

std::optional<Message> Message::Find(const Call& call, const std::string& clan, const std::string& id) {
    const int64_t date = std::strtoll(id.substr(std::min(id.size(), clan.size() + 1)).c_str(), nullptr, 10);
    auto found = Read(call, clan, "Date = ?", {call.gameId, clan, date});
    return found.empty() || found[0].Id() != id ? std::nullopt : std::optional(std::move(found[0]));
}

std::vector<Message> Message::After(const Call& call, const std::string& clan, int64_t date) {
    std::vector<Message> messages =
        Read(call, clan, "Type = 'JoinRequest' AND Date > ?", {call.gameId, clan, date});
    const auto others = Read(
        call, clan,
        "Type <> 'JoinRequest' AND Date > ? AND (Type <> 'GiftRequest' OR Date > ?) "
        "ORDER BY Date DESC LIMIT ?",
        {call.gameId, clan, date, (call.Now() - HELP_ENDS_AFTER) * 1000, MOST - int64_t(messages.size())});
    messages.insert(messages.end(), others.begin(), others.end());
    std::ranges::sort(messages, std::greater(), &Message::date);
    return messages;
}

int64_t Message::NewestDate(const Call& call, const std::string& clan) {
    return call
        .Run("SELECT coalesce(max(Date), 0) FROM messages WHERE GameId = ? AND ClanId = ?",
             {call.gameId, clan})
        .at(0)
        .Number(0);
}

Reply Describe(const Call& call, const std::vector<Message>& messages) {
    Reply list = Reply::array();
    for (const Message& message : messages) {
        const bool isForThisDevice =
            message.player != call.account || message.data.value("Session", call.session) == call.session;
        if (message.type != Message::HELP_WANTED || (message.IsOpen(call.Now()) && isForThisDevice))
            list.push_back(Describe(call, message));
    }
    return list;
}

} // namespace orbrush::service
