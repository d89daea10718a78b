/*
 * Gives each record of the older tournament exchange its list of named members, and holds the few
 * methods that work on them. The names are texts of their own, so renaming a C++ member doesn't
 * rename it in the description, and a new member stays out until it is added here. Requests,
 * replies and the device's own store are described in the same way and share smaller records such
 * as LeaderboardTuple. The rest looks up a tournament by id, tells whether it is running, copies
 * its boards and names what a request asks for.
 */
#include "game/spare/tournament/older_records.h"

#include "engine/reflect/describe.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush::older {

void Leaderboard::Describe(Members& m) {
    m.Add("TourneyId", &Leaderboard::TourneyId);
}

void CountryLeaderboard::Describe(Members& m) {
    // The base describes TourneyId. Without this call a country's board would be described without
    // its tournament.
    Leaderboard::Describe(m);
    m.Add("Country", &CountryLeaderboard::Country);
}

void LeagueLeaderboard::Describe(Members& m) {
    Leaderboard::Describe(m);
    m.Add("LeagueId", &LeagueLeaderboard::LeagueId);
}

void PlayerTourneyScore::Describe(Members& m) {
    m.Add("Score", &PlayerTourneyScore::Score);
    m.Add("Country", &PlayerTourneyScore::Country);
    // One text under one name. It is not put together here from TourneyId and IsPremium, which are
    // described separately below, so whoever fills the record has to keep them in agreement.
    m.Add("GameIdTourneyIdIsPremium", &PlayerTourneyScore::GameIdTourneyIdIsPremium);
    m.Add("LeagueId", &PlayerTourneyScore::LeagueId);
    m.Add("CustomScore", &PlayerTourneyScore::CustomScore);
    m.Add("PlayerData", &PlayerTourneyScore::PlayerData);
    m.Add("TourneyId", &PlayerTourneyScore::TourneyId);
    m.Add("IsPremium", &PlayerTourneyScore::IsPremium);
    m.Add("PlayerId", &PlayerTourneyScore::PlayerId);
}

void TourneyInstanceForScore::Describe(Members& m) {
    m.Add("TourneyId", &TourneyInstanceForScore::TourneyId);
    // The league is a text here but a number in PlayerTourneyScore, so the two score records can't
    // be exchanged member by member.
    m.Add("LeagueId", &TourneyInstanceForScore::LeagueId);
    m.Add("PlayerId", &TourneyInstanceForScore::PlayerId);
    m.Add("IsPremium", &TourneyInstanceForScore::IsPremium);
    m.Add("Country", &TourneyInstanceForScore::Country);
    m.Add("Platform", &TourneyInstanceForScore::Platform);
    m.Add("PlayerData", &TourneyInstanceForScore::PlayerData);
    m.Add("CustomScore", &TourneyInstanceForScore::CustomScore);
}

void TourneyInfo::Describe(Members& m) {
    // The name is in lower case, unlike those of most other records, and has to stay the same as
    // the other side expects.
    m.Add("get", &TourneyInfo::get);
}

void TourneySignUpDetials::Describe(Members& m) {
    m.Add("TourneyId", &TourneySignUpDetials::TourneyId);
    m.Add("PlayerId", &TourneySignUpDetials::PlayerId);
    m.Add("Country", &TourneySignUpDetials::Country);
    m.Add("Platform", &TourneySignUpDetials::Platform);
    // A plain text here, whereas SavedSignup holds a CustomSkill record under the same name.
    m.Add("CustomSkill", &TourneySignUpDetials::CustomSkill);
}

void TourneyAndPlayer::Describe(Members& m) {
    m.Add("TourneyId", &TourneyAndPlayer::TourneyId);
    m.Add("PlayerId", &TourneyAndPlayer::PlayerId);
}

void CustomSkill::Describe(Members& m) {
    m.Add("MaxLevel", &CustomSkill::MaxLevel);
}

void PrizePattern::Describe(Members& m) {
    // A single rank and a range are both described, whichever of them is filled. An unfilled Rank
    // is 0 and an unfilled RankRange is an empty list.
    m.Add("Rank", &PrizePattern::Rank);
    m.Add("RankRange", &PrizePattern::RankRange);
    m.Add("PowerUp", &PrizePattern::PowerUp);
    m.Add("Coin", &PrizePattern::Coin);
}

void Reward::Describe(Members& m) {
    // Each of the four lists holds prizes for one kind of board, and an empty list means that no
    // prize is given in the record.
    m.Add("League", &Reward::League);
    m.Add("Global", &Reward::Global);
    m.Add("Premium", &Reward::Premium);
    m.Add("Country", &Reward::Country);
}

void TournamentData::Describe(Members& m) {
    // Adds a level of nesting: the prizes are reached as TournamentData, then Reward, then the
    // list of a board.
    m.Add("Reward", &TournamentData::Reward);
}

void TourneyServerObject::Describe(Members& m) {
    m.Add("TourneyId", &TourneyServerObject::TourneyId);
    m.Add("EndDate", &TourneyServerObject::EndDate);
    // The name is spelt exactly like the member. A change of spelling on one side of an exchange
    // would make the two sides use different names for this date.
    m.Add("SingupStartDate", &TourneyServerObject::SingupStartDate);
    m.Add("StartDate", &TourneyServerObject::StartDate);
    m.Add("SignupEndDate", &TourneyServerObject::SignupEndDate);
    m.Add("TournamentData", &TourneyServerObject::TournamentData);
}

void SavedSignup::Describe(Members& m) {
    m.Add("TourneyId", &SavedSignup::TourneyId);
    m.Add("PlayerId", &SavedSignup::PlayerId);
    m.Add("LeagueId", &SavedSignup::LeagueId);
    m.Add("Skill", &SavedSignup::Skill);
    m.Add("CustomSkill", &SavedSignup::CustomSkill);
}

void LeaderboardTuple::Describe(Members& m) {
    m.Add("LeagueId", &LeaderboardTuple::LeagueId);
    m.Add("TourneyId", &LeaderboardTuple::TourneyId);
    m.Add("Country", &LeaderboardTuple::Country);
    m.Add("Score", &LeaderboardTuple::Score);
    m.Add("CustomScore", &LeaderboardTuple::CustomScore);
    m.Add("PlayerData", &LeaderboardTuple::PlayerData);
    m.Add("PlayerId", &LeaderboardTuple::PlayerId);
}

void LocalScore::Describe(Members& m) {
    m.Add("Star", &LocalScore::Star);
    m.Add("TourneyId", &LocalScore::TourneyId);
    // Described along with the score, so the mark goes wherever the record is written and isn't
    // lost between runs if the record is stored.
    m.Add("IsPostSuccess", &LocalScore::IsPostSuccess);
    m.Add("TimeStamp", &LocalScore::TimeStamp);
}

void TourneyRequest::Describe(Members& m) {
    m.Add("GameId", &TourneyRequest::GameId);
    // The members from here on are optional, and the same names are repeated as texts in
    // ToAnalyticsString. A new operation has to be added in both places.
    m.Add("OpGetLeagueLb", &TourneyRequest::OpGetLeagueLb);
    m.Add("OpGetCountryLb", &TourneyRequest::OpGetCountryLb);
    m.Add("OpGetTourneyLb", &TourneyRequest::OpGetTourneyLb);
    m.Add("OpGetPremiumLb", &TourneyRequest::OpGetPremiumLb);
    m.Add("OpGetTourneyInfo", &TourneyRequest::OpGetTourneyInfo);
    m.Add("OpSaveTourneyScore", &TourneyRequest::OpSaveTourneyScore);
    m.Add("OpSaveTourneySignup", &TourneyRequest::OpSaveTourneySignup);
    m.Add("OpGetTourneySignup", &TourneyRequest::OpGetTourneySignup);
    m.Add("OpGetTourneyScore", &TourneyRequest::OpGetTourneyScore);
}

std::string TourneyRequest::ToAnalyticsString() const {
    std::string names;
    // Appends the name and a separator for an operation that is set and nothing for the others, so
    // the text ends in ", " and is empty for a request without operations.
    const auto add = [&](const char* name, bool isSet) { names += isSet ? std::string(name) + ", " : ""; };
    // The order is that of these calls, not that in which the request was filled. Setting
    // OpGetTourneyScore first and OpGetLeagueLb second still gives "OpGetLeagueLb,
    // OpGetTourneyScore, ". Only names go in, no ids or scores.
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
    m.Add("status", &TourneyResponse::status);
    m.Add("ErrorMessage", &TourneyResponse::ErrorMessage);
    m.Add("activeTourneyInfo", &TourneyResponse::activeTourneyInfo);
    m.Add("lbTourney", &TourneyResponse::lbTourney);
    m.Add("lbLeague", &TourneyResponse::lbLeague);
    m.Add("lbCountry", &TourneyResponse::lbCountry);
    m.Add("lbPremium", &TourneyResponse::lbPremium);
    // The score and both signups are optional, so a reply without them differs from one with a
    // score of 0.
    m.Add("savedScore", &TourneyResponse::savedScore);
    m.Add("savedSignup", &TourneyResponse::savedSignup);
    m.Add("mySignup", &TourneyResponse::mySignup);
}

void Tourney::Describe(Members& m) {
    m.Add("LeagueLeaderboard", &Tourney::LeagueLeaderboard);
    m.Add("CountryLeaderboard", &Tourney::CountryLeaderboard);
    m.Add("PremiumLeaderboard", &Tourney::PremiumLeaderboard);
    m.Add("GlobalLeaderboard", &Tourney::GlobalLeaderboard);
    // The copies are described as well as the boards themselves, so a stored record keeps both
    // sets apart.
    m.Add("CachedLeagueLeaderboard", &Tourney::CachedLeagueLeaderboard);
    m.Add("CachedCountryLeaderboard", &Tourney::CachedCountryLeaderboard);
    m.Add("CachedPremiumLeaderboard", &Tourney::CachedPremiumLeaderboard);
    m.Add("CachedGlobalLeaderboard", &Tourney::CachedGlobalLeaderboard);
    m.Add("LeagueId", &Tourney::LeagueId);
    m.Add("TotalStar", &Tourney::TotalStar);
    m.Add("CurrentLeagueRank", &Tourney::CurrentLeagueRank);
    m.Add("CurrentGlobalRank", &Tourney::CurrentGlobalRank);
    // This is a TourneyServerObject with the dates and prizes, not the struct TourneyInfo, which
    // holds just the flag of a request.
    m.Add("TourneyInfo", &Tourney::TourneyInfo);
    m.Add("LastLeagueUpdateTime", &Tourney::LastLeagueUpdateTime);
    m.Add("LastGlobalLBUpdateTime", &Tourney::LastGlobalLBUpdateTime);
    m.Add("LastPremiumLBUpdateTime", &Tourney::LastPremiumLBUpdateTime);
    m.Add("LastCountryLBUpdateTime", &Tourney::LastCountryLBUpdateTime);
    m.Add("IsRewardCollected", &Tourney::IsRewardCollected);
    m.Add("IsRewardChecked", &Tourney::IsRewardChecked);
    // An optional prize that is not set stays distinct from a prize of 0 coins.
    m.Add("LeagueReward", &Tourney::LeagueReward);
    m.Add("GlobalReward", &Tourney::GlobalReward);
    m.Add("PremiumReward", &Tourney::PremiumReward);
    m.Add("CountryReward", &Tourney::CountryReward);
}

void LocalTourneyData::Describe(Members& m) {
    // The tournaments are held here by id. The two ids that follow are keys into this map, not
    // further copies.
    m.Add("Tournies", &LocalTourneyData::Tournies);
    m.Add("PreviousTourneyId", &LocalTourneyData::PreviousTourneyId);
    m.Add("OnGoingTourneyId", &LocalTourneyData::OnGoingTourneyId);
    m.Add("PlayerId", &LocalTourneyData::PlayerId);
    m.Add("PlayerName", &LocalTourneyData::PlayerName);
    m.Add("PlayerProfileId", &LocalTourneyData::PlayerProfileId);
    m.Add("IsProfileIdUpdated", &LocalTourneyData::IsProfileIdUpdated);
    m.Add("PlayerCountry", &LocalTourneyData::PlayerCountry);
    m.Add("BestLeagueRank", &LocalTourneyData::BestLeagueRank);
    m.Add("BestGlobalRank", &LocalTourneyData::BestGlobalRank);
    m.Add("BestPremiumRank", &LocalTourneyData::BestPremiumRank);
    m.Add("BestCountryRank", &LocalTourneyData::BestCountryRank);
    m.Add("CachedLeagueRank", &LocalTourneyData::CachedLeagueRank);
    m.Add("CachedGlobalRank", &LocalTourneyData::CachedGlobalRank);
    m.Add("CachedPremiumRank", &LocalTourneyData::CachedPremiumRank);
    m.Add("CachedCountryRank", &LocalTourneyData::CachedCountryRank);
    m.Add("TourneyEndWarningNotificationId", &LocalTourneyData::TourneyEndWarningNotificationId);
    m.Add("TourneyStartNotificationId", &LocalTourneyData::TourneyStartNotificationId);
    m.Add("TourneyEndNotificationId", &LocalTourneyData::TourneyEndNotificationId);
    // Also a map with text keys, apart from Tournies: removing a tournament there leaves its entry
    // here.
    m.Add("LocalScoreData", &LocalTourneyData::LocalScoreData);
    m.Add("SavedScore", &LocalTourneyData::SavedScore);
    m.Add("SavedSignUp", &LocalTourneyData::SavedSignUp);
    m.Add("LastSignupRequestLevel", &LocalTourneyData::LastSignupRequestLevel);
    m.Add("LastActiveTourneyRequestTime", &LocalTourneyData::LastActiveTourneyRequestTime);
}

bool Tourney::IsLive() const {
    // Read once, so that both comparisons use the same moment, and taken from ZibUnbiasedTime like
    // the dates' other side must be: in UTC.
    const DateTime now = ZibUnbiasedTime::UtcNow();
    // Both ends are excluded. From 10:00 to 12:00, 11:00 is live, while exactly 10:00 and exactly
    // 12:00 are not.
    return TourneyInfo.StartDate < now && now < TourneyInfo.EndDate;
}

// Copies whole lists and leaves the current ones as they are. To keep an old state, call it before
// new rows are put in. An empty board overwrites its earlier copy with an empty one, and ranks and
// update times aren't touched.
void Tourney::CacheLeaderboards() {
    CachedLeagueLeaderboard = LeagueLeaderboard;
    CachedCountryLeaderboard = CountryLeaderboard;
    CachedPremiumLeaderboard = PremiumLeaderboard;
    CachedGlobalLeaderboard = GlobalLeaderboard;
}

Tourney* LocalTourneyData::GetTourneyFromId(const std::string& id) {
    // Searches with find, since operator[] would add a blank tournament for an unknown id.
    const auto found = Tournies.find(id);
    // The pointer leads into the map itself, so changes through it change the stored record. It
    // survives the adding of other tournaments but not the removal of this one.
    return found == Tournies.end() ? nullptr : &found->second;
}

} // namespace orbrush::older
