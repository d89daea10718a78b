#include "game/cloud_save/cloud_scores.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/store/json_convert.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {

bool IsPossible(const ZibasScore& row) {
    return row.LevelId >= 1 && row.LevelId <= GlobalData::MAX_LEVEL && row.ScoreValue >= 0 &&
           row.ScoreValue <= std::numeric_limits<int>::max();
}

void Write(const ZibasScore& row) {
    const int level = int(row.LevelId), score = int(row.ScoreValue);
    LevelPlayerPrefs::TakeOverScore(level, score);
    if (LevelPlayerPrefs::GetGoldPinStatus(level) < row.GoldPinRushLevel)
        LevelPlayerPrefs::SetGoldPinStatus(level, row.GoldPinRushLevel, false);
}

} // namespace

void ZibasScoreManager::ScoreTuple::Describe(Members& m) {
    m.Add("Score", &ScoreTuple::Score);
    m.Add("GoldPinRushLevel", &ScoreTuple::GoldPinRushLevel);
}

bool ZibasScoreManager::HasScoreLoadedOnce() {
    return App().obscuredStore->HasKey(Zibas::KeyOfAccount(MY_SCORE_MAP_PP_KEY));
}

ZibasScoreManager::LevelScores ZibasScoreManager::KnownScores() {
    return ZibJsonConvert::DeserializeObscuredPrefs<LevelScores>(Zibas::KeyOfAccount(MY_SCORE_MAP_PP_KEY));
}

void ZibasScoreManager::AllScoresLoaded(const std::vector<ZibasScore>& scoreList) {
    App().obscuredStore->DeleteKey(Zibas::KeyOfAccount(MY_SCORE_MAP_PP_KEY));
    ScoreListLoaded(scoreList);
}

void ZibasScoreManager::ScoreListLoaded(const std::vector<ZibasScore>& scoreList) {
    LevelScores known = KnownScores();
    for (const ZibasScore& row : scoreList) {
        if (!IsPossible(row))
            continue;
        ScoreTuple& best = known[row.LevelId];
        best.Score = std::max(best.Score, row.ScoreValue);
        best.GoldPinRushLevel = std::max(best.GoldPinRushLevel, row.GoldPinRushLevel);
    }
    ZibJsonConvert::SerializeObscuredPrefs(Zibas::KeyOfAccount(MY_SCORE_MAP_PP_KEY), known);
    TakeOver(scoreList);
}

void ZibasScoreManager::TakeOver(const std::vector<ZibasScore>& scoreList) {
    std::ranges::copy_if(scoreList, std::back_inserter(arrived), IsPossible);
    if (!arrived.empty() && !sync.IsRunning())
        sync = StartRoutine(SyncLocalFromCloud());
}

/// If the game ends on the way, the next start loads all of them again.
Routine ZibasScoreManager::SyncLocalFromCloud() {
    LevelPlayerPrefs::LevelScoreSyncInProgress() = true;
    int64_t highest = 0;
    for (int written = 0; !arrived.empty(); ++written) {
        Write(arrived.front());
        highest = std::max(highest, arrived.front().LevelId);
        arrived.pop_front();
        if (written % ROWS_IN_ONE_FRAME == 0)
            co_await NextFrame();
    }
    LevelPlayerPrefs::SaveData();
    LevelPlayerPrefs::SetUnlock(int(highest));
    LevelPlayerPrefs::LevelScoreSyncInProgress() = false;
    LevelPlayerPrefs::GetTotalStars(); // has them counted anew
}

} // namespace orbrush
