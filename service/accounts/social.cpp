#include "service/accounts/social.h"

#include "engine/base/crypto.h"
#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/accounts/logins.h"
#include "service/friends/links.h"
#include "service/time_spans.h"

#include <algorithm>
#include <set>

namespace orbrush::service {
namespace {

constexpr int64_t HIGHEST_SCORE = 100'000;
constexpr size_t LONGEST_TABLE = 50;

/// Invented, the same for everybody, and they get on from the day on which the player has begun.
Reply InventedFriends(const Call& call) {
    const auto began = call.Run("SELECT Seen FROM accounts WHERE UserId = ?", {call.account});
    const double days = double(std::max<int64_t>(0, call.Now() - began.at(0).Number(0))) / DAY;
    const Json people =
        Json::parse(ReadFile(ProjectFolder() + "/resources/settings/social_people.json").value());
    Reply friends = Reply::array();
    for (const Json& person : people.at("players")) {
        const std::string first = person.at("firstName"), last = person.at("lastName");
        friends.push_back({{"Id", "player-" + std::to_string(friends.size() + 1)},
                           {"Name", first + " " + last},
                           {"FirstName", first},
                           {"LastName", last},
                           {"Face", person.at("face")},
                           {"MaxLevel", person.at("level").get<int>() +
                                            int(days * person.at("levelsADay").get<double>())}});
    }
    return friends;
}

struct Row {
    std::string name;
    int64_t score;
    std::string subject; // none for who isn't on the board
    int face = 0;
};

/// As the board knows somebody: by one of the addresses of his account, or by his last visit. Empty when it
/// doesn't.
std::string SubjectOnBoard(const Call& call, const std::string& board, const std::string& account,
                           const std::string& provider) {
    std::set<std::string> subjects;
    for (const auto& row : call.Run("SELECT Email FROM logins WHERE UserId = ?", {account}))
        subjects.insert(Login::At(call, provider, row.Text(0)).subject);
    for (const auto& row : call.Run("SELECT Subject FROM board_players WHERE GameId = ? AND UserId = ?",
                                    {call.gameId, account}))
        subjects.insert(row.Text(0));
    for (const std::string& subject : subjects)
        if (!call.Run("SELECT 1 FROM boards WHERE GameId = ? AND Leaderboard = ? AND Subject = ?",
                      {call.gameId, board, subject})
                 .empty())
            return subject;
    return {};
}

/// The best score of each login stays. Who looks without a login, or without a new score, changes none.
void Submit(const Call& call, const std::string& board, const Login& login) {
    const int64_t score = call.Number("Score");
    if (score < 0 || score > HIGHEST_SCORE)
        throw Refusal(Why::Unsound, "no possible score");
    if (login.subject.empty())
        return;
    if (score > 0)
        call.Run("INSERT INTO boards (GameId, Leaderboard, Subject, Score) VALUES (?, ?, ?, ?) "
                 "ON CONFLICT DO UPDATE SET Score = max(Score, excluded.Score)",
                 {call.gameId, board, login.subject, score});
    call.Run("INSERT OR REPLACE INTO board_players VALUES (?, ?, ?)",
             {call.gameId, login.subject, call.account});
    login.Name(call, call.account);
}

std::vector<Row> BestOn(const Call& call, const std::string& board) {
    std::vector<Row> rows;
    for (const auto& row :
         call.Run("SELECT coalesce((SELECT Name FROM board_players JOIN accounts USING (GameId, UserId) "
                  "WHERE board_players.GameId = boards.GameId AND board_players.Subject = boards.Subject), "
                  "?), Score, Subject FROM boards "
                  "WHERE GameId = ? AND Leaderboard = ? ORDER BY Score DESC, rowid LIMIT ?",
                  {Login::NAMELESS, call.gameId, board, int64_t(LONGEST_TABLE)}))
        rows.push_back({row.Text(0), row.Number(1), row.Text(2)});
    return rows;
}

/// The friends whom the board doesn't know, with their highest levels for scores. Those who are in its rows
/// get their faces there.
std::vector<Row> FriendsBeside(const Call& call, const std::string& board, const std::string& provider,
                               std::vector<Row>& rows) {
    std::vector<Row> others;
    const auto add = [&](const Reply& person) {
        others.push_back({person["Name"], person["MaxLevel"], "", person["Face"]});
    };
    for (const Reply& invented : InventedFriends(call))
        add(invented);
    for (const Reply& linked : LinkedFriends(call, "facebook")) {
        const std::string subject = SubjectOnBoard(call, board, linked["UserId"], provider);
        if (subject.empty())
            add(linked);
        else if (const auto row = std::ranges::find(rows, subject, &Row::subject); row != rows.end())
            row->face = linked["Face"];
    }
    return others;
}

/// Those before the player are only counted. Who has the same score as others stands where the table has him.
Reply OwnPlace(const Call& call, const std::string& board, const std::string& subject,
               const std::vector<Row>& others) {
    const auto own =
        call.Run("SELECT Score, rowid FROM boards WHERE GameId = ? AND Leaderboard = ? AND Subject = ?",
                 {call.gameId, board, subject});
    if (own.empty())
        return {{"Score", 0}, {"Rank", 0}};
    const int64_t score = own[0].Number(0);
    const auto before = call.Run(
        "SELECT (SELECT count(*) FROM boards WHERE GameId = ?1 AND Leaderboard = ?2 AND Score > ?3) + "
        "(SELECT count(*) FROM boards WHERE GameId = ?1 AND Leaderboard = ?2 AND Score = ?3 AND rowid < ?4)",
        {call.gameId, board, score, own[0].Number(1)});
    const auto othersBefore =
        std::ranges::count_if(others, [&](const Row& row) { return row.score > score; });
    return {{"Score", score}, {"Rank", before.at(0).Number(0) + othersBefore + 1}};
}

} // namespace

Reply Friends(const Call& call) {
    const Login login = Login::ByToken(call, "", call.Text("Token"));
    Reply friends = LinkedFriends(call, login.provider);
    for (const auto& invented : InventedFriends(call))
        friends.push_back(invented);
    return {{"Friends", friends}};
}

Reply Leaderboard(const Call& call) {
    const std::string token = call.Text("Token");
    const Login login = token.empty() ? Login() : Login::ByToken(call, "", token);
    const std::string board = call.Text("Leaderboard").substr(0, 40);
    Submit(call, board, login);

    std::vector<Row> rows = BestOn(call, board);
    const std::vector<Row> others =
        FriendsBeside(call, board, token.empty() ? "playgames" : login.provider, rows);
    Reply reply = OwnPlace(call, board, login.subject, others);
    rows.insert(rows.end(), others.begin(), others.end());
    std::ranges::stable_sort(rows, std::greater(), &Row::score);
    rows.resize(std::min(rows.size(), LONGEST_TABLE));
    reply["Table"] = Reply::array();
    for (const Row& row : rows)
        reply["Table"].push_back({{"Name", row.name}, {"Score", row.score}, {"Face", row.face}});
    return reply;
}

Reply Identity(const Call& call) {
    const auto tokens = call.body.find("Logins");
    if (tokens == call.body.end() || !tokens->is_object() || tokens->empty() || tokens->size() > 5)
        throw Refusal(Why::Unsound, "no logins");
    std::vector<Login> logins;
    std::set<std::string> known;
    for (const Json& token : *tokens) {
        logins.push_back(Login::ByToken(call, "", token.is_string() ? token.get<std::string>() : ""));
        for (const auto& row :
             call.Run("SELECT IdentityId FROM identities WHERE GameId = ? AND Provider = ? AND Subject = ?",
                      {call.gameId, logins.back().provider, logins.back().subject}))
            known.insert(row.Text(0));
    }
    if (known.size() > 1)
        throw Refusal(Why::Taken, "Logins don't match");
    const std::string identity = known.empty() ? "us-east-1:" + NewGuid() : *known.begin();
    for (const Login& login : logins)
        call.Run("INSERT OR IGNORE INTO identities VALUES (?, ?, ?, ?)",
                 {call.gameId, login.provider, login.subject, identity});
    const Secrets& secrets = call.common.secrets;
    return {{"IdentityId", identity},
            {"AccessKeyId", secrets.Of("access key", identity).substr(0, 20)},
            {"SecretAccessKey", secrets.Of("secret access key", identity)},
            {"SessionToken", secrets.Of("session token", identity)}};
}

} // namespace orbrush::service
