#include "service/progress/scores.h"

#include "service/progress/user_data.h"

#include <optional>

namespace orbrush::service {
namespace {

constexpr size_t MOST_LEVELS = 1000; // in one call

struct Score {
    int64_t level, score, pin;
};

/// None for what can't be: it is dropped, and the others are kept.
std::optional<Score> ReadScore(const Json& row) {
    const auto number = [&](const char* name, int64_t missing) {
        const auto found = row.find(name);
        return found == row.end() ? missing : found->is_number_integer() ? found->get<int64_t>() : INT64_MIN;
    };
    if (!row.is_object())
        return std::nullopt;
    const Score score{number("LevelId", 0), number("ScoreValue", 0), number("GoldPinRushLevel", -1)};
    const bool isPossible = score.level >= 1 && score.level <= HIGHEST_LEVEL && score.score >= 0 &&
                            score.score <= 2'000'000'000 && score.pin >= -1 && score.pin <= INT32_MAX;
    return isPossible ? std::optional(score) : std::nullopt;
}

/// Copies of a model take less time and memory than new lists: there may be 50,000, and others wait for them.
Reply Describe(const std::string& account, const Database::Row& row) {
    static const Reply SCORE = {{"LevelId", 0}, {"UserId", ""}, {"GoldPinRushLevel", -1}, {"ScoreValue", 0}};
    Reply score = SCORE;
    score["LevelId"] = row.Number(0);
    score["UserId"] = account;
    score["GoldPinRushLevel"] = row.Number(1);
    score["ScoreValue"] = row.Number(2);
    return score;
}

void TellOtherDevices(const Call& call) {
    call.Run("INSERT OR IGNORE INTO news SELECT Hash FROM sessions WHERE UserId = ? AND Hash <> ?",
             {call.account, call.session});
}

bool HasNews(const Call& call) {
    return !call.Run("SELECT 1 FROM news WHERE Session = ?", {call.session}).empty();
}

} // namespace

/// Who the player was before there were accounts, when one of his logins proves it; else empty.
std::string OldIdentity(const Call& call) {
    const std::string old = call.Text("OldUserId");
    if (old.empty())
        return old;
    // From the player's few logins to what they were, and not the other way round.
    const auto proof =
        call.Run("SELECT 1 FROM logins CROSS JOIN identities USING (GameId, Provider, Subject) "
                 "WHERE UserId = ? AND IdentityId = ?",
                 {call.account, old});
    return proof.empty() ? "" : old;
}

/// The account takes the levels over: the game asks for them only once.
void TakeOver(const Call& call, const std::string& old) {
    call.Run("INSERT INTO scores (GameId, UserId, LevelId, ScoreValue, GoldPinRushLevel) "
             "SELECT GameId, ?, LevelId, ScoreValue, GoldPinRushLevel FROM scores "
             "WHERE GameId = ? AND UserId = ? ON CONFLICT DO UPDATE SET "
             "ScoreValue = max(ScoreValue, excluded.ScoreValue), "
             "GoldPinRushLevel = max(GoldPinRushLevel, excluded.GoldPinRushLevel)",
             {call.account, call.gameId, old});
}

Reply GetScores(const Call& call) {
    const std::string old = OldIdentity(call);
    if (!old.empty())
        TakeOver(call, old);
    Reply scores = Reply::array();
    for (const auto& row : call.Run("SELECT LevelId, GoldPinRushLevel, ScoreValue FROM scores "
                                    "WHERE GameId = ? AND UserId = ? ORDER BY LevelId",
                                    {call.gameId, call.account}))
        scores.push_back(Describe(call.account, row));
    Reply reply = {{"Scores", std::move(scores)}};
    const auto add = [&](const char* name, const std::string& account) {
        if (const Json data = UserData::Stored(call, account); !data.is_null())
            reply[name] = data;
    };
    if (call.Flag("GetUserData")) {
        add("userData", call.account);
        add("oldUserData", old);
    }
    reply["nextMaxLevel"] = 0;
    if (HasNews(call))
        call.Run("DELETE FROM news WHERE Session = ?", {call.session});
    return reply;
}

Reply SaveScores(const Call& call) {
    const auto data = call.body.find("UserData");
    const bool isNews = data != call.body.end() && data->is_object() && UserData::Save(call, *data);
    const auto sent = call.body.find("Scores");
    Reply scores = Reply::array();
    if (sent != call.body.end() && !sent->is_null()) {
        if (!sent->is_array() || sent->size() > MOST_LEVELS)
            throw HttpRefusal(400, "no sound list of scores");
        for (const Json& row : *sent)
            if (const auto score = ReadScore(row))
                scores.push_back(Describe(
                    call.account,
                    call.Run("INSERT INTO scores (GameId, UserId, LevelId, ScoreValue, GoldPinRushLevel) "
                             "VALUES (?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET "
                             "ScoreValue = max(ScoreValue, excluded.ScoreValue), "
                             "GoldPinRushLevel = max(GoldPinRushLevel, excluded.GoldPinRushLevel) "
                             "RETURNING LevelId, GoldPinRushLevel, ScoreValue",
                             {call.gameId, call.account, score->level, score->score, score->pin})
                        .at(0)));
    }
    if (isNews || !scores.empty())
        TellOtherDevices(call);
    Reply reply = {{"Scores", std::move(scores)}};
    if (HasNews(call))
        reply["HasNews"] = true;
    return reply;
}

} // namespace orbrush::service
