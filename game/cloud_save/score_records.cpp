#include "game/cloud_save/score_records.h"

#include "game/backend/zibas.h"

namespace orbrush {

void ZibasScore::Describe(Members& m) {
    m.Add("LevelId", &ZibasScore::LevelId);
    m.Add("UserId", &ZibasScore::UserId);
    m.Add("GoldPinRushLevel", &ZibasScore::GoldPinRushLevel);
    m.Add("ScoreValue", &ZibasScore::ScoreValue);
}

LoadScoreRequest::LoadScoreRequest() : GameId(Zibas::GameId()), UserId(Zibas::UserId()) {}

void LoadScoreRequest::Describe(Members& m) {
    m.Add("GameId", &LoadScoreRequest::GameId);
    m.Add("UserId", &LoadScoreRequest::UserId);
    m.Add("OldUserId", &LoadScoreRequest::OldUserId);
    m.Add("GetUserData", &LoadScoreRequest::GetUserData);
}

void LoadScoreResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("Scores", &LoadScoreResponse::Scores);
    m.Add("userData", &LoadScoreResponse::userData);
    m.Add("oldUserData", &LoadScoreResponse::oldUserData);
}

SaveScoreRequest::SaveScoreRequest() : GameId(Zibas::GameId()), UserId(Zibas::UserId()) {}

void SaveScoreRequest::Describe(Members& m) {
    m.Add("GameId", &SaveScoreRequest::GameId);
    m.Add("UserId", &SaveScoreRequest::UserId);
    m.Add("Scores", &SaveScoreRequest::Scores);
    m.Add("UserData", &SaveScoreRequest::UserData);
}

void SaveScoreResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("Scores", &SaveScoreResponse::Scores);
    m.Add("HasNews", &SaveScoreResponse::HasNews);
}

} // namespace orbrush
