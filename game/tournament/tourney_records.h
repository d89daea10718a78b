#pragma once

#include "game/backend/records.h"
#include "game/players/player_data.h"

#include <map>
#include <vector>

/// What the game and the makers' service tell each other about the star tournament. Some of it is kept on the
/// device, too.
namespace orbrush {

struct TourneyInfo {
    std::string TourneyId; // empty: there is none
    DateTime StartDate, EndDate;
    int Participants = 0;
    static void Describe(Members& members);
};

/// The stars of each level, by its number.
struct CustomScore {
    std::map<std::string, int> Stars;

    int GetValue(const std::string& key, int defaultVal) const;
    /// The larger one stays.
    CustomScore& AddScore(const std::string& key, int value);
    bool HasScore() const { return !Stars.empty(); }
    static void Describe(Members& members);
};

/// A row of a board.
struct TourneyLeaderboardItem {
    int Score = 0;
    std::string PlayerId;
    std::optional<::orbrush::PlayerData> PlayerData;
    bool IsMe() const;
    static void Describe(Members& members);
};

/// The player's own share, as the service has it.
struct TourneyScore : TourneyLeaderboardItem {
    std::string TourneyId;
    int LeagueId = 0, Skill = 0;
    ::orbrush::CustomScore CustomScore;
    static void Describe(Members& members);
};

struct TourneyLeaderboard {
    std::string TourneyId, PlayerId;
    int Rank = 0; // the player's, from 1; 0 when he isn't on it
    std::vector<TourneyLeaderboardItem> Table;

    bool IsTableEmpty() const { return Table.empty(); }
    static void Describe(Members& members);
};

struct TourneyLeagueLeaderboard : TourneyLeaderboard {
    int LeagueId = 0;
    static void Describe(Members& members);
};

/// Both requests also tell which device asks, and when, while testers use a database of their own.
struct TourneyRequest : APIRequest {
    std::optional<std::string> TourneyId, MeDo, MeTo;
    int LeagueId = 0;
    int Skill = 0; // by it the first request of a week finds a league
    TourneyRequest();
    static void Describe(Members& members);
};

struct GetLeaderboardRequest : TourneyRequest {};

struct GetLeaderboardResponse : APIResponse<GetLeaderboardResponse> {
    std::optional<TourneyLeaderboard> GlobalLb;
    std::optional<TourneyLeagueLeaderboard> LeagueLb;
    std::optional<::orbrush::TourneyInfo> TourneyInfo;
    bool IsEnded = false; // the one that was asked about
    static void Describe(Members& members);
};

struct SaveTourneyScoreRequest : TourneyRequest {
    std::optional<::orbrush::CustomScore> CustomScore;
    std::optional<::orbrush::PlayerData> PlayerData;
    static void Describe(Members& members);
};

struct SaveTourneyScoreResponse : APIResponse<SaveTourneyScoreResponse> {
    static constexpr int TOURNEY_IS_OVER = 3; // its Status
    std::optional<::orbrush::TourneyInfo> TourneyInfo;
    std::optional<TourneyScore> Score;
    static void Describe(Members& members);
};

} // namespace orbrush
