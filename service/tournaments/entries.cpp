#include "service/tournaments/entries.h"

#include "service/progress/scores.h"

#include <algorithm>
#include <charconv>

namespace orbrush::service {
namespace {

constexpr int64_t PLAYERS_OF_A_LEAGUE = 6; // who are real
constexpr size_t MOST_AT_ONCE = 500, MOST_LEVELS = 2000;

Json ReadCard(const std::string& text) {
    return text.empty() ? Json() : Parse(text);
}

/// Those who begin on the same day and have come about as far share leagues of these numbers.
int64_t FirstLeague(int64_t day, int64_t skill) {
    constexpr int64_t STEPS[] = {200, 600, 2000}, LEAGUES = 10'000'000;
    const int64_t step = std::upper_bound(std::begin(STEPS), std::end(STEPS), skill) - std::begin(STEPS);
    return (day * (std::ssize(STEPS) + 1) + step) * LEAGUES + 1;
}

int64_t FindLeague(const Call& call, const Tourney& tourney, int64_t skill) {
    const int64_t day = (call.Now() - tourney.start) / Tourney::DAY, first = FirstLeague(day, skill);
    const auto last = call.Run("SELECT League, count(*) FROM entries WHERE GameId = ? AND Tourney = ? AND "
                               "League BETWEEN ? AND ? GROUP BY League ORDER BY League DESC LIMIT 1",
                               {call.gameId, tourney.id, first, first + 9'999'998});
    if (last.empty())
        return first;
    return last[0].Number(0) + (last[0].Number(1) < PLAYERS_OF_A_LEAGUE ? 0 : 1);
}

/// Each who begins clears away some, so that nobody waits for thousands. When nobody was in the tournament
/// before this one, the clock may have jumped ahead, and what looks old is going on.
void ForgetOld(const Call& call, const Tourney& running) {
    constexpr int64_t AT_ONCE = 50;
    const Tourney before = Tourney::At(running.start - 1, call.common.options.tourneyMinutes);
    if (call.Run("SELECT 1 FROM standings WHERE GameId = ? AND Tourney = ? LIMIT 1", {call.gameId, before.id})
            .empty())
        return;
    const Tourney oldest = Tourney::At(call.Now() - Tourney::KEPT, call.common.options.tourneyMinutes);
    call.Run("DELETE FROM entries WHERE (GameId, UserId, Tourney) IN "
             "(SELECT GameId, UserId, Tourney FROM entries WHERE GameId = ? AND Tourney < ? LIMIT ?)",
             {call.gameId, oldest.id, AT_ONCE});
    call.Run("DELETE FROM standings WHERE GameId = ? AND Tourney < ?", {call.gameId, oldest.id});
}

} // namespace

std::optional<Entry> Entry::Find(const Call& call, const Tourney& tourney) {
    const auto found = call.Run("SELECT League, Stars, Skill, Levels, Card FROM entries WHERE GameId = ? AND "
                                "UserId = ? AND Tourney = ?",
                                {call.gameId, call.account, tourney.id});
    if (found.empty())
        return std::nullopt;
    const Database::Row& row = found[0];
    return Entry{row.Number(0), row.Number(1), row.Number(2), Parse(row.Text(3)), ReadCard(row.Text(4))};
}

/// Who asks for the boards first tells nothing of himself: then he is who he was last time.
Entry Entry::FindOrBegin(const Call& call, const Tourney& tourney) {
    if (auto known = Find(call, tourney))
        return *known;
    Entry entry;
    for (const auto& last : call.Run("SELECT Skill, Card FROM entries WHERE GameId = ? AND UserId = ? "
                                     "ORDER BY Tourney DESC LIMIT 1",
                                     {call.gameId, call.account})) {
        entry.skill = last.Number(0);
        entry.card = ReadCard(last.Text(1));
    }
    entry.skill = std::clamp<int64_t>(call.Number("Skill"), entry.skill, HIGHEST_LEVEL);
    entry.league = FindLeague(call, tourney, entry.skill);
    ForgetOld(call, tourney);
    entry.Save(call, tourney);
    return entry;
}

void Entry::AddLevels(const Json& sent, int64_t mostStars) {
    size_t seen = 0;
    for (const auto& [name, value] : sent.items()) {
        if (++seen > MOST_AT_ONCE)
            break; // the game sends again what it doesn't find in the reply
        int64_t level = 0;
        const char* end = name.data() + name.size();
        const auto read = std::from_chars(name.data(), end, level);
        const bool isLevel = read.ec == std::errc() && read.ptr == end && level >= 1 &&
                             level <= HIGHEST_LEVEL && std::to_string(level) == name;
        if (!isLevel || !value.is_number_integer() || value < 1 || value > mostStars)
            continue;
        if (levels.contains(name) || levels.size() < MOST_LEVELS)
            levels[name] = std::max(levels.value(name, int64_t(0)), value.get<int64_t>());
    }
    stars = 0;
    for (const Json& each : levels)
        stars += each.get<int64_t>();
}

void Entry::Save(const Call& call, const Tourney& tourney) const {
    call.Run("INSERT INTO entries (GameId, UserId, Tourney, League, Stars, Skill, Levels, Card) "
             "VALUES (?, ?, ?, ?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET Stars = excluded.Stars, "
             "Skill = excluded.Skill, Levels = excluded.Levels, Card = excluded.Card",
             {call.gameId, call.account, tourney.id, league, stars, skill, Write(levels),
              card.is_null() ? "" : Write(card)});
}

} // namespace orbrush::service
