#include "service/clans/member.h"

namespace orbrush::service {
namespace {

std::vector<Member> Read(const Call& call, const char* sqlAfterFrom,
                         std::initializer_list<Database::Value> values) {
    const std::string sql =
        std::string("SELECT PlayerId, ClanId, Role, Joined, MaxLevel, Card, Week, WeeklyHelps, "
                    "TotalHelps, LastClan, Asked FROM members ") +
        sqlAfterFrom;
    std::vector<Member> members;
    for (const auto& row : call.Run(sql.c_str(), values))
        members.push_back({row.Text(0),
                           row.Text(1),
                           row.Text(2),
                           row.Number(3),
                           row.Number(4),
                           Json::parse(row.Text(5)),
                           {row.Number(6), row.Number(7), row.Number(8)},
                           row.Text(9),
                           row.Number(10)});
    return members;
}

} // namespace

Member Member::Find(const Call& call, const std::string& id) {
    auto found = Read(call, "WHERE GameId = ? AND PlayerId = ?", {call.gameId, id});
    return found.empty() ? Member{.id = id} : std::move(found[0]);
}

std::vector<Member> Member::Of(const Call& call, const std::string& clan) {
    return Read(call, "WHERE GameId = ? AND ClanId = ? ORDER BY Joined, PlayerId", {call.gameId, clan});
}

int64_t Member::Count(const Call& call, const std::string& clan) {
    return call
        .Run("SELECT count(*) FROM members WHERE GameId = ? AND ClanId = ? AND Role <> 'Pending'",
             {call.gameId, clan})
        .at(0)
        .Number(0);
}

void Member::Save(const Call& call) const {
    call.Run("INSERT OR REPLACE INTO members VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
             {call.gameId, id, clan, role, joined, level, Write(card), helps.week, helps.weekly, helps.total,
              lastClan, asked});
}

Reply Member::Describe(const Call& call) const {
    Reply player = {{"PlayerId", id}};
    if (!clan.empty()) {
        Reply standing = {{"Role", role}, {"DateJoined", FormatText(DateTime::FromUnix(double(joined)))}};
        if (!lastClan.empty())
            standing["LastClan"] = lastClan;
        if (const int64_t weekly = helps.Weekly(call.Now()); weekly > 0)
            standing["WeeklyHelps"] = weekly;
        if (helps.total > 0)
            standing["TotalHelps"] = helps.total;
        player["ClanId"] = clan;
        player["ClanData"] = standing;
    }
    player["PlayerData"] = card;
    const auto person = call.common.people.Find(id); // who gets on without telling
    if (const int64_t reached = person ? person->Level(call.Now()) : level; reached > 0)
        player["MaxLevel"] = reached;
    return player;
}

} // namespace orbrush::service
