#include "game/spare/tournament/older_records.h"

#include "engine/reflect/describe.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush::older {

void Leaderboard::Describe(Members& m) {
    m.Add("TourneyId", &Leaderboard::TourneyId);
}

void CountryLeaderboard::Describe(Members& m) {
    Leaderboard::Describe(m);
    m.Add("Country", &CountryLeaderboard::Country);
}

void LeagueLeaderboard::Describe(Members& m) {
    Leaderboard::Describe(m);
    m.Add("LeagueId", &LeagueLeaderboard::LeagueId);
}

void PlayerTourneyScore::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, PlayerTourneyScore, Score, Country, GameIdTourneyIdIsPremium, LeagueId, CustomScore,
                    PlayerData, TourneyId, IsPremium, PlayerId);
}

void TourneyInstanceForScore::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneyInstanceForScore, TourneyId, LeagueId, PlayerId, IsPremium, Country, Platform,
                    PlayerData, CustomScore);
}

void TourneyInfo::Describe(Members& m) {
    m.Add("get", &TourneyInfo::get);
}

void TourneySignUpDetials::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneySignUpDetials, TourneyId, PlayerId, Country, Platform, CustomSkill);
}

void TourneyAndPlayer::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneyAndPlayer, TourneyId, PlayerId);
}

void CustomSkill::Describe(Members& m) {
    m.Add("MaxLevel", &CustomSkill::MaxLevel);
}

void PrizePattern::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, PrizePattern, Rank, RankRange, PowerUp, Coin);
}

void Reward::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, Reward, League, Global, Premium, Country);
}

void TournamentData::Describe(Members& m) {
    m.Add("Reward", &TournamentData::Reward);
}

void TourneyServerObject::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneyServerObject, TourneyId, EndDate, SingupStartDate, StartDate, SignupEndDate,
                    TournamentData);
}

void SavedSignup::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, SavedSignup, TourneyId, PlayerId, LeagueId, Skill, CustomSkill);
}

void LeaderboardTuple::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, LeaderboardTuple, LeagueId, TourneyId, Country, Score, CustomScore, PlayerData,
                    PlayerId);
}

void LocalScore::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, LocalScore, Star, TourneyId, IsPostSuccess, TimeStamp);
}

void TourneyRequest::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneyRequest, GameId, OpGetLeagueLb, OpGetCountryLb, OpGetTourneyLb, OpGetPremiumLb,
                    OpGetTourneyInfo, OpSaveTourneyScore, OpSaveTourneySignup, OpGetTourneySignup,
                    OpGetTourneyScore);
}

std::string TourneyRequest::ToAnalyticsString() const {
    std::string names;
    const auto add = [&](const char* name, bool isSet) { names += isSet ? std::string(name) + ", " : ""; };
    add("OpGetLeagueLb", OpGetLeagueLb.has_value());
    add("OpGetCountryLb", OpGetCountryLb.has_value());
    add("OpGetTourneyLb", OpGetTourneyLb.has_value());
    add("OpGetPremiumLb", OpGetPremiumLb.has_value());
    add("OpGetTourneyInfo", OpGetTourneyInfo.has_value());
    add("OpSaveTourneyScore", OpSaveTourneyScore.has_value());
    add("OpSaveTourneySignup", OpSaveTourneySignup.has_value());
    add("OpGetTourneySignup", OpGetTourneySignup.has_value());
    add("OpGetTourneyScore", OpGetTourneyScore.has_value());
    return names;
}

void TourneyResponse::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, TourneyResponse, status, ErrorMessage, activeTourneyInfo, lbTourney, lbLeague,
                    lbCountry, lbPremium, savedScore, savedSignup, mySignup);
}

void Tourney::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, Tourney, LeagueLeaderboard, CountryLeaderboard, PremiumLeaderboard, GlobalLeaderboard,
                    CachedLeagueLeaderboard, CachedCountryLeaderboard, CachedPremiumLeaderboard,
                    CachedGlobalLeaderboard, LeagueId, TotalStar, CurrentLeagueRank, CurrentGlobalRank,
                    TourneyInfo, LastLeagueUpdateTime, LastGlobalLBUpdateTime, LastPremiumLBUpdateTime,
                    LastCountryLBUpdateTime, IsRewardCollected, IsRewardChecked, LeagueReward, GlobalReward,
                    PremiumReward, CountryReward);
}

void LocalTourneyData::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, LocalTourneyData, Tournies, PreviousTourneyId, OnGoingTourneyId, PlayerId, PlayerName,
                    PlayerProfileId, IsProfileIdUpdated, PlayerCountry, BestLeagueRank, BestGlobalRank,
                    BestPremiumRank, BestCountryRank, CachedLeagueRank, CachedGlobalRank, CachedPremiumRank,
                    CachedCountryRank, TourneyEndWarningNotificationId, TourneyStartNotificationId,
                    TourneyEndNotificationId, LocalScoreData, SavedScore, SavedSignUp, LastSignupRequestLevel,
                    LastActiveTourneyRequestTime);
}

bool Tourney::IsLive() const {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return TourneyInfo.StartDate < now && now < TourneyInfo.EndDate;
}

void Tourney::CacheLeaderboards() {
    CachedLeagueLeaderboard = LeagueLeaderboard;
    CachedCountryLeaderboard = CountryLeaderboard;
    CachedPremiumLeaderboard = PremiumLeaderboard;
    CachedGlobalLeaderboard = GlobalLeaderboard;
}

Tourney* LocalTourneyData::GetTourneyFromId(const std::string& id) {
    const auto found = Tournies.find(id);
    return found == Tournies.end() ? nullptr : &found->second;
}

} // namespace orbrush::older
