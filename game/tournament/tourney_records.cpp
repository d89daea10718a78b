#include "game/tournament/tourney_records.h"

#include "game/backend/zibas.h"
#include "game/core/device/identifiers.h"
#include "game/core/time/unbiased_time.h"
#include "game/tournament/tourney_testers.h"

#include <algorithm>

namespace orbrush {

void TourneyInfo::Describe(Members& m) {
    m.Add("TourneyId", &TourneyInfo::TourneyId);
    m.Add("StartDate", &TourneyInfo::StartDate);
    m.Add("EndDate", &TourneyInfo::EndDate);
    m.Add("Participants", &TourneyInfo::Participants).LeaveOutWhenEmpty();
}

int CustomScore::GetValue(const std::string& key, int defaultVal) const {
    const auto found = Stars.find(key);
    return found == Stars.end() ? defaultVal : found->second;
}

CustomScore& CustomScore::AddScore(const std::string& key, int value) {
    Stars[key] = std::max(value, GetValue(key, value));
    return *this;
}

void CustomScore::Describe(Members& m) {
    m.Add("Stars", &CustomScore::Stars);
}

bool TourneyLeaderboardItem::IsMe() const {
    return !PlayerId.empty() && PlayerId == Zibas::UserId();
}

void TourneyLeaderboardItem::Describe(Members& m) {
    m.Add("Score", &TourneyLeaderboardItem::Score);
    m.Add("PlayerId", &TourneyLeaderboardItem::PlayerId);
    m.Add("PlayerData", &TourneyLeaderboardItem::PlayerData).LeaveOutWhenEmpty();
}

void TourneyScore::Describe(Members& m) {
    TourneyLeaderboardItem::Describe(m);
    m.Add("TourneyId", &TourneyScore::TourneyId);
    m.Add("LeagueId", &TourneyScore::LeagueId);
    m.Add("Skill", &TourneyScore::Skill);
    m.Add("CustomScore", &TourneyScore::CustomScore);
}

void TourneyLeaderboard::Describe(Members& m) {
    m.Add("TourneyId", &TourneyLeaderboard::TourneyId);
    m.Add("PlayerId", &TourneyLeaderboard::PlayerId);
    m.Add("Rank", &TourneyLeaderboard::Rank);
    m.Add("Table", &TourneyLeaderboard::Table);
}

void TourneyLeagueLeaderboard::Describe(Members& m) {
    TourneyLeaderboard::Describe(m);
    m.Add("LeagueId", &TourneyLeagueLeaderboard::LeagueId);
}

TourneyRequest::TourneyRequest() {
    if (!USE_TEST_DB())
        return;
    MeDo = ZibIdentifiers::Instance()->ZibAdvertiserId();
    MeTo = ZibUnbiasedTime::UtcIsoString();
}

void TourneyRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("TourneyId", &TourneyRequest::TourneyId);
    m.Add("LeagueId", &TourneyRequest::LeagueId).LeaveOutWhenEmpty();
    m.Add("Skill", &TourneyRequest::Skill).LeaveOutWhenEmpty();
    m.Add("MeDo", &TourneyRequest::MeDo);
    m.Add("MeTo", &TourneyRequest::MeTo);
}

void GetLeaderboardResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("GlobalLb", &GetLeaderboardResponse::GlobalLb);
    m.Add("LeagueLb", &GetLeaderboardResponse::LeagueLb);
    m.Add("TourneyInfo", &GetLeaderboardResponse::TourneyInfo);
    m.Add("IsEnded", &GetLeaderboardResponse::IsEnded).LeaveOutWhenEmpty();
}

void SaveTourneyScoreRequest::Describe(Members& m) {
    TourneyRequest::Describe(m);
    m.Add("CustomScore", &SaveTourneyScoreRequest::CustomScore);
    m.Add("PlayerData", &SaveTourneyScoreRequest::PlayerData);
}

void SaveTourneyScoreResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("TourneyInfo", &SaveTourneyScoreResponse::TourneyInfo);
    m.Add("Score", &SaveTourneyScoreResponse::Score);
}

} // namespace orbrush
