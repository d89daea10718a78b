#include "game/accounts/leaderboard/score_manager.h"

#include "engine/store/obscured_store.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/log.h"
#include "game/core/time/event_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/app_version_reader.h"

#include <algorithm>

namespace orbrush {

void ScoreManager::Init() {
    CheckLevelsAreUnlocked(HighScore());
    LevelNews::Won(WinStep::Saved).Add(this, [this](const WonLevel& won) { SubmitScore(won.level); });
    SocialLoginManager::OnGoogleLogin().Add(this, &ScoreManager::GameServiceDataLoaded);
    SocialLoginManager::OnPlayGamesLogin().Add(this, &ScoreManager::GameServiceDataLoaded);
}

int64_t ScoreManager::HighScore() const {
    int64_t best = Kept();
    const int newest = LevelPlayerPrefs::GetMaxUnlockedLevel();
    for (const int level : {newest - 1, newest}) // the newest may be open without having been won
        if (level > best && LevelPlayerPrefs::GetScore(level) > 0)
            best = level;
    return best;
}

int64_t ScoreManager::Kept() {
    return App().obscuredStore->GetLong(HIGH_SCORE);
}

void ScoreManager::Keep(int64_t score) {
    App().obscuredStore->SetLong(HIGH_SCORE, score);
}

void ScoreManager::CheckLevelsAreUnlocked(int64_t levelNumber) {
    if (levelNumber > 0)
        LevelPlayerPrefs::SetUnlock(int(std::min<int64_t>(levelNumber, UnlockManager::LAST_LEVEL)));
}

void ScoreManager::SubmitScore(int score) {
    if (Kept() >= score)
        return;
    Keep(score);
    if (AppVersionReader::IsBetaVersion() && score >= TESTERS_SCORE)
        return ZibLog::Warn("Not submitting Testing score : " + std::to_string(score));
    SocialLoginManager::Instance()->SubmitScore(LEADERBOARD, score);
}

/// What another device has reached is open here from the next start on.
void ScoreManager::GameServiceDataLoaded() {
    StopRoutines();
    StartRoutine(FetchScore());
}

Routine ScoreManager::FetchScore() {
    co_await Until(Zibas::IsInitialized); // who plays isn't known yet when the game begins
    const Ref<SocialLoginManager> services = SocialLoginManager::Instance();
    if (!services->IsPlayGamesLoggedIn() || !ZibEventManager::Instance()->IsReady(FETCH_EVENT, true))
        co_return;
    services->GetCurrentPlayerScore(LEADERBOARD, [self = Ref<ScoreManager>(this)](int64_t cloud) {
        if (!self)
            return;
        ZibLog::Info("ScoreManager highScoreCloud = " + std::to_string(cloud));
        ZibEventManager::Instance()->ResetRegisterEventHours(FETCH_EVENT, FETCH_HOURS);
        if (cloud > self->HighScore())
            Keep(cloud);
        else if (cloud < self->HighScore()) // won before there was a leaderboard to tell
            SocialLoginManager::Instance()->SubmitScore(LEADERBOARD, self->HighScore());
    });
}

} // namespace orbrush
