#include "game/level/level_play_monitor.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/level/event_tracker.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/level_up_monitor.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {

void LevelPlayMonitor::LevelStarted(int currentLevel, int actualLvl, int bubbles,
                                    const std::string& gameType) {
    startTime = App().clock.gameTime;
    myBallCount = phaseBallCount = currentPhase = 0;
    myLevelNum = currentLevel;
    mappedLvlNum = actualLvl;
    EventTracker::OnLevelStart();
    if (IsWatched())
        Started({currentLevel, actualLvl, bubbles, gameType});
}

bool LevelPlayMonitor::IsWatched() const {
    return !GlobalData::IsBonusWorldLevel(myLevelNum) && myLevelNum >= 1 &&
           myLevelNum <= GlobalData::MAX_LEVEL;
}

void LevelPlayMonitor::BallShooted() {
    ++myBallCount;
    ++phaseBallCount;
}

int LevelPlayMonitor::GetBoostEquivalentBalls(BoostType boost) {
    switch (boost) {
    case BoostType::Bomb:
    case BoostType::Magic:
        return BOOST_BALLS_ADDITION;
    case BoostType::Fireball:
    case BoostType::Snake:
        return BOOST_BALLS_ADDITION + 1;
    default:
        return 0;
    }
}

void LevelPlayMonitor::BoostUsed(BoostType boost) {
    SendContinueEvent("Booster_" + TypeOf<BoostType>().Format(&boost), 1);
    myBallCount += GetBoostEquivalentBalls(boost);
    phaseBallCount += GetBoostEquivalentBalls(boost);
}

void LevelPlayMonitor::PhaseFinished() {
    ZibLog::Info("paywall phase finished " + std::to_string(currentPhase));
    phaseBallCount = 0;
    ++currentPhase;
}

BoostType LevelPlayMonitor::GiveFreeBooster() {
    const BoostType boost = UnlockManager::Instance()->ToUnlockBoost(GlobalData::Level(), true);
    if (!Extensions::IsGameplayBoost(boost) ||
        App().obscuredStore->GetInt(PP_LAST_FREE_BOOSTER) >= GlobalData::Level())
        return BoostType::None;
    App().obscuredStore->Together([&] {
        App().obscuredStore->SetInt(PP_LAST_FREE_BOOSTER, GlobalData::Level());
        BoostManager::Instance()->BuyBoost(boost, BoostManager::FREE_INGAME_BOOST_COUNT, 0);
    });
    return boost;
}

void LevelPlayMonitor::LevelFinished(bool won, bool usedLevelUp, int score) {
    if (!GlobalData::IsBonusWorldLevel())
        GiveFreeBooster();
    const double spent = LocalAnalytics::GetTotalDollarsValue();
    LevelReport report;
    report.levelNum = myLevelNum;
    report.actualLvl = mappedLvlNum;
    report.balls = myBallCount;
    report.score = score;
    report.stars = LevelPlayerPrefs::GetStar(myLevelNum, score);
    report.resultValue = !won ? "Lose" : usedLevelUp ? "LevelUp" : "Win";
    report.duration = float(App().clock.gameTime - startTime);
    report.revenue = spent - App().obscuredStore->GetDouble(PP_LAST_LTV);
    report.playCount =
        LevelUpMonitor::HasInstance() ? LevelUpMonitor::Instance()->GetPlayCount(myLevelNum) : -1;
    EventTracker::OnLevelEnd();
    if (IsWatched())
        Finished(report);
    App().obscuredStore->SetDouble(PP_LAST_LTV, spent);
}

void LevelPlayMonitor::SendContinueEvent(const std::string& action, int value) {
    if (GlobalData::IsPayWallLevel(myLevelNum))
        Continued(action, value);
}

std::string LevelPlayMonitor::GetScreenName(int level) {
    return GlobalData::IsBonusWorldLevel(level) ? "BonusWorld" : "Game-" + std::to_string(level);
}

std::string LevelPlayMonitor::GetCurrentScreenName() {
    return GetScreenName(GlobalData::Level());
}

} // namespace orbrush
