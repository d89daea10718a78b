/*
 * Holds the plain records of a tournament exchange and of what is kept of it on a device. A caller
 * fills a TourneyRequest through its chained Add methods, and a TourneyResponse has room for the
 * answers to all its parts. Tourney and LocalTourneyData use the same row, signup and prize
 * records for storage, and LocalTourneyData finds its tournaments by id. Each struct declares a
 * Describe that names its members for reading and writing by name.
 */
#pragma once

#include "engine/base/date_time.h"
#include "game/players/player_data.h"
#include "game/spare/tournament/score_format.h"

#include <optional>
#include <vector>

/// An older form of what is told about tournaments: one request asks for many things at once. The testers'
/// stand-in for the service still speaks it. What the game uses is in game/tournament/tourney_records.h.
namespace orbrush::older {

// The values count from 0 in this order, so a new one in the middle would shift the numbers of
// those after it.
enum class TourneyType { LEAGUE, COUNTRY, GLOBAL, PREMIUM, LAST_SEASON };
enum class RankStatus { UP, DOWN, NO_CHANGE, UNKNOWN };

/// Which board is asked for.
struct Leaderboard {
    std::string TourneyId;
    static void Describe(Members& members);
};

// Adds to the tournament's id the country whose board is meant.
struct CountryLeaderboard : Leaderboard {
    std::string Country;
    static void Describe(Members& members);
};

struct LeagueLeaderboard : Leaderboard {
    std::string LeagueId;
    static void Describe(Members& members);
};

// The type of PlayerData is written with its full path because the member has the same name. With
// the short name, its meaning would change inside the struct, which the language doesn't allow.
struct PlayerTourneyScore {
    int Score = 0;
    std::string Country, GameIdTourneyIdIsPremium;
    int LeagueId = 0;
    ScoreFormat CustomScore;
    ::orbrush::PlayerData PlayerData;
    std::string TourneyId;
    bool IsPremium = false;
    std::string PlayerId;
    static void Describe(Members& members);
};

struct TourneyInstanceForScore {
    std::string TourneyId, LeagueId, PlayerId;
    bool IsPremium = false;
    std::string Country, Platform;
    ::orbrush::PlayerData PlayerData;
    ScoreFormat CustomScore;
    static void Describe(Members& members);
};

struct TourneyInfo {
    // Stays false unless the caller sets it, even if the record is present in a request.
    bool get = false;
    static void Describe(Members& members);
};

struct TourneySignUpDetials {
    std::string TourneyId, PlayerId, Country, Platform, CustomSkill;
    static void Describe(Members& members);
};

struct TourneyAndPlayer {
    std::string TourneyId, PlayerId;
    static void Describe(Members& members);
};

struct CustomSkill {
    int MaxLevel = 0;
    static void Describe(Members& members);
};

struct PrizePattern {
    int Rank = 0;
    // A list of any length as far as the type goes, so check its size before reading the ends of a
    // range.
    std::vector<int> RankRange;
    int PowerUp = 0, Coin = 0;
    static void Describe(Members& members);
};

struct Reward {
    std::vector<PrizePattern> League, Global, Premium, Country;
    static void Describe(Members& members);
};

struct TournamentData {
    ::orbrush::older::Reward Reward;
    static void Describe(Members& members);
};

struct TourneyServerObject {
    std::string TourneyId;
    // Four separate dates: signup and play have a start and an end each, and nothing here enforces
    // their order.
    DateTime EndDate, SingupStartDate, StartDate, SignupEndDate;
    ::orbrush::older::TournamentData TournamentData;
    static void Describe(Members& members);
};

struct SavedSignup {
    std::string TourneyId, PlayerId, LeagueId;
    int Skill = 0;
    ::orbrush::older::CustomSkill CustomSkill;
    static void Describe(Members& members);
};

/// A row of a board.
struct LeaderboardTuple {
    std::string LeagueId, TourneyId, Country;
    int Score = 0;
    ScoreFormat CustomScore;
    ::orbrush::PlayerData PlayerData;
    std::string PlayerId;
    static void Describe(Members& members);
};

struct LocalScore {
    int Star = 0;
    std::string TourneyId;
    // False until somebody sets it, so a new score counts as not yet posted.
    bool IsPostSuccess = false;
    DateTime TimeStamp;
    static void Describe(Members& members);
};

/// Asks for as many things as are set.
struct TourneyRequest {
    std::string GameId;
    // An operation that isn't set isn't asked for, while one that is set counts even if its record
    // has only default values.
    std::optional<LeagueLeaderboard> OpGetLeagueLb;
    std::optional<CountryLeaderboard> OpGetCountryLb;
    std::optional<Leaderboard> OpGetTourneyLb;
    std::optional<Leaderboard> OpGetPremiumLb;
    std::optional<TourneyInfo> OpGetTourneyInfo;
    std::optional<TourneyInstanceForScore> OpSaveTourneyScore;
    std::optional<TourneySignUpDetials> OpSaveTourneySignup;
    std::optional<TourneyAndPlayer> OpGetTourneySignup;
    std::optional<TourneyAndPlayer> OpGetTourneyScore;

    // Moves the value in and returns the same request, so calls can be chained:
    // request.AddTourneyInfo(a).AddPremiumLeaderboard(b) sets two operations. A second call of the
    // same method replaces the first value.
    TourneyRequest& AddGetLeagueLeaderboard(LeagueLeaderboard value) {
        return OpGetLeagueLb = std::move(value), *this;
    }
    TourneyRequest& AddCountryLeaderboard(CountryLeaderboard value) {
        return OpGetCountryLb = std::move(value), *this;
    }
    // Takes a plain Leaderboard by value, so a CountryLeaderboard passed here would lose its
    // country and keep just the TourneyId.
    TourneyRequest& AddToruneyLeaderboard(Leaderboard value) {
        return OpGetTourneyLb = std::move(value), *this;
    }
    TourneyRequest& AddPremiumLeaderboard(Leaderboard value) {
        return OpGetPremiumLb = std::move(value), *this;
    }
    TourneyRequest& AddTourneyInfo(TourneyInfo value) { return OpGetTourneyInfo = std::move(value), *this; }
    TourneyRequest& AddTourneyScore(TourneyInstanceForScore value) {
        return OpSaveTourneyScore = std::move(value), *this;
    }
    TourneyRequest& AddTourneySignupDetails(TourneySignUpDetials value) {
        return OpSaveTourneySignup = std::move(value), *this;
    }
    // Sets OpGetTourneySignup. AddGetTourneyScore takes the same type, so the compiler won't
    // notice if the two are mixed up.
    TourneyRequest& AddGetLeague(TourneyAndPlayer value) {
        return OpGetTourneySignup = std::move(value), *this;
    }
    TourneyRequest& AddGetTourneyScore(TourneyAndPlayer value) {
        return OpGetTourneyScore = std::move(value), *this;
    }
    /// "OpGetLeagueLb, OpGetTourneyInfo, "
    std::string ToAnalyticsString() const;
    static void Describe(Members& members);
};

/// Answers them all.
struct TourneyResponse {
    int status = 0;
    std::string ErrorMessage;
    std::vector<TourneyServerObject> activeTourneyInfo;
    // One list for each kind of board. An empty list doesn't tell whether the board has no rows or
    // wasn't asked for.
    std::vector<LeaderboardTuple> lbTourney, lbLeague, lbCountry, lbPremium;
    std::optional<LeaderboardTuple> savedScore;
    std::optional<SavedSignup> savedSignup, mySignup;
    static void Describe(Members& members);
};

/// What a device has kept of one.
struct Tourney {
    // Each board has a second list for its copy, which CacheLeaderboards fills. The two are
    // independent afterwards.
    std::vector<LeaderboardTuple> LeagueLeaderboard, CountryLeaderboard, PremiumLeaderboard,
        GlobalLeaderboard, CachedLeagueLeaderboard, CachedCountryLeaderboard, CachedPremiumLeaderboard,
        CachedGlobalLeaderboard;
    // LeagueId is a number here but a text in LeaderboardTuple and SavedSignup, so comparing them
    // needs a conversion. A rank of 0 is merely the starting value.
    int LeagueId = 0, TotalStar = 0, CurrentLeagueRank = 0, CurrentGlobalRank = 0;
    TourneyServerObject TourneyInfo;
    DateTime LastLeagueUpdateTime, LastGlobalLBUpdateTime, LastPremiumLBUpdateTime, LastCountryLBUpdateTime;
    bool IsRewardCollected = false, IsRewardChecked = false;
    std::optional<PrizePattern> LeagueReward, GlobalReward, PremiumReward, CountryReward;
    bool IsLive() const;
    void CacheLeaderboards();
    static void Describe(Members& members);
};

/// And of all.
struct LocalTourneyData {
    // Keyed by the tournament's id. A std::map keeps its entries in place when others are added,
    // on which the pointers given out by GetTourneyFromId rely.
    std::map<std::string, Tourney> Tournies;
    std::string PreviousTourneyId, OnGoingTourneyId, PlayerId, PlayerName;
    int PlayerProfileId = 0;
    bool IsProfileIdUpdated = false;
    std::string PlayerCountry;
    // Best and cached ranks all start at 0, so code that looks for the smallest rank has to treat
    // 0 apart from a real one.
    int BestLeagueRank = 0, BestGlobalRank = 0, BestPremiumRank = 0, BestCountryRank = 0,
        CachedLeagueRank = 0, CachedGlobalRank = 0, CachedPremiumRank = 0, CachedCountryRank = 0,
        TourneyEndWarningNotificationId = 0, TourneyStartNotificationId = 0, TourneyEndNotificationId = 0;
    std::map<std::string, LocalScore> LocalScoreData;
    std::optional<LeaderboardTuple> SavedScore;
    std::optional<::orbrush::older::SavedSignup> SavedSignUp;
    int LastSignupRequestLevel = 0;
    DateTime LastActiveTourneyRequestTime;
    /// None when it isn't known.
    Tourney* GetTourneyFromId(const std::string& id);
    // Looked up anew at each call, so a change of OnGoingTourneyId takes effect at once. The
    // result is null if the id is empty and no entry has an empty key, so check it before use.
    Tourney* GetOnGoingTourney() { return GetTourneyFromId(OnGoingTourneyId); }
    Tourney* GetPreviousTourney() { return GetTourneyFromId(PreviousTourneyId); }
    static void Describe(Members& members);
};

} // namespace orbrush::older
