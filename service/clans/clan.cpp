#include "service/clans/clan.h"

#include "engine/base/word_filter.h"
#include "service/time_spans.h"

namespace orbrush::service {

std::optional<Clan> Clan::Find(const Call& call, const std::string& id) {
    auto found = All(call, "WHERE GameId = ? AND ClanId = ?", {call.gameId, id});
    return found.empty() ? std::nullopt : std::optional(std::move(found[0]));
}

std::vector<Clan> Clan::All(const Call& call, const char* sqlAfterFrom,
                            std::initializer_list<Database::Value> values) {
    const std::string sql =
        std::string("SELECT ClanId, Name, Description, Type, IconId, MinLevel, Language, Made, "
                    "CaughtUp, Week, WeeklyHelps, TotalHelps, QuietUntil, Visited FROM clans ") +
        sqlAfterFrom;
    std::vector<Clan> clans;
    for (const auto& row : call.Run(sql.c_str(), values))
        clans.push_back({row.Text(0),
                         row.Text(1),
                         row.Text(2),
                         row.Text(3),
                         row.Number(4),
                         row.Number(5),
                         row.Text(6),
                         row.Number(7),
                         row.Number(8),
                         {row.Number(9), row.Number(10), row.Number(11)},
                         row.Number(12),
                         row.Number(13)});
    return clans;
}

void Clan::Save(const Call& call, int64_t quietUntil) const {
    call.Run("INSERT OR REPLACE INTO clans VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
             {call.gameId, id, name, InSmallLetters(name), description, icon, minLevel, type, language, made,
              caughtUp, helps.week, helps.weekly, helps.total, quietUntil, visited});
}

void Clan::Visit(const Call& call, const std::string& id) {
    call.Run(
        "UPDATE clans SET Visited = ?3 WHERE GameId = ?1 AND ClanId = ?2 AND Visited NOT BETWEEN ?3 - ?4 "
        "AND ?3",
        {call.gameId, id, call.Now(), HOUR});
}

void Clan::End(const Call& call) const {
    call.Run("UPDATE members SET ClanId = '', LastClan = ?2 WHERE GameId = ?1 AND ClanId = ?2",
             {call.gameId, id});
    for (const char* sql : {"DELETE FROM messages WHERE GameId = ? AND ClanId = ?",
                            "DELETE FROM donations WHERE GameId = ? AND ClanId = ?",
                            "DELETE FROM clans WHERE GameId = ? AND ClanId = ?"})
        call.Run(sql, {call.gameId, id});
}

Reply Clan::Describe(int64_t members, int64_t now) const {
    Reply clan = {{"Name", name},   {"Description", description},
                  {"IconId", icon}, {"MinLevel", minLevel},
                  {"Type", type},   {"ClanId", id}};
    const auto add = [&](const char* member, int64_t value) {
        if (value != 0)
            clan[member] = value;
    };
    add("WeeklyHelps", helps.Weekly(now));
    add("TotalHelps", helps.total);
    add("TotalMembers", members);
    return clan;
}

} // namespace orbrush::service
