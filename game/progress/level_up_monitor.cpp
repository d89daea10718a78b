#include "game/progress/level_up_monitor.h"

#include "game/core/store/json_convert.h"
#include "game/progress/bonus_awards.h"
#include "game/progress/skill_profiler.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/local_analytics.h"

#include <utility>

namespace orbrush {
namespace {

using Churn = ZibFireConfig::WillChurnStrategy;

constexpr int LAST_CHURN_LEVEL = 2000;

/// What the player has spent.
int64_t Spent() {
    return LocalAnalytics::GetDollarsInAppPurchase();
}

/// Who pays more, or plays higher levels, gets help later.
int GetBonusPayRouter(int playCount) {
    return Spent() > 99   ? BonusAwards::Award5At4(playCount)
           : Spent() > 19 ? BonusAwards::Award4At3(playCount)
                          : BonusAwards::Award4At2(playCount);
}

int GetBonusPayLevelRouter(int level, int playCount) {
    return level > 2999 || Spent() > 99   ? BonusAwards::Award5At5(playCount)
           : level > 1999 || Spent() > 49 ? BonusAwards::Award5At4(playCount)
           : level > 999 || Spent() > 19  ? BonusAwards::Award4At3(playCount)
                                          : BonusAwards::Award4At2(playCount);
}

int GetBonusPayLevelRouter7(int level, int playCount) {
    return level > 3999 || Spent() > 199  ? BonusAwards::Award5At5(playCount)
           : level > 2999 || Spent() > 99 ? BonusAwards::Award5At4(playCount)
           : level > 1999 || Spent() > 49 ? BonusAwards::Award4At3(playCount)
                                          : BonusAwards::Award4At2(playCount);
}

} // namespace

void LevelUpMonitor::Init() {
    levelToPlayCountMap = ZibJsonConvert::DeserializeObscuredPrefs(PP_KEY, levelToPlayCountMap);
}

void LevelUpMonitor::LevelStarted(int levelNum) {
    beganLevel = levelNum;
}

void LevelUpMonitor::TryCounts() {
    if (beganLevel == 0)
        return;
    ++levelToPlayCountMap[std::exchange(beganLevel, 0)];
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, levelToPlayCountMap);
}

int LevelUpMonitor::GetPlayCount(int levelNum) const {
    const auto found = levelToPlayCountMap.find(levelNum);
    return (found == levelToPlayCountMap.end() ? 0 : found->second) + (levelNum == beganLevel ? 1 : 0);
}

bool LevelUpMonitor::CheckLevelUpPopup(int levelNum) const {
    const int needed = Spent() > 4 || levelNum > 100 ? 1 : levelNum > 30 ? 2 : 3;
    return GetPlayCount(levelNum) >= needed;
}

int LevelUpMonitor::GetExtraBalls(int level) const {
    const int playCount = GetPlayCount(level);
    return ZibSkillProfiler::Instance()->GetExtraSkillBalls(level) +
           (level <= LAST_CHURN_LEVEL ? GetExtraChurnBalls(playCount) : 0) +
           GetBonusBallExperiment(level, playCount);
}

/// For players who are likely to leave.
int LevelUpMonitor::GetExtraChurnBalls(int playCount) {
    if (!ZibFireConfig::PREDICTED_CHURN || !ZibFireConfig::WILL_CHURN_STRATEGY.Has(Churn::AwardBalls))
        return 0;
    constexpr HelpRung LADDER[] = {{3, 2}, {6, 4}, {8, 6}, {12, 10}, {15, 14}};
    return playCount >= 20 ? (playCount - 20) / 6 * 2 + 16 : ClimbHelp(LADDER, playCount);
}

int LevelUpMonitor::GetBonusBallExperiment(int level, int playCount) {
    switch (ZibFireConfig::LEVELUP_STRATEGY_ID) {
    case 2:
        return BonusAwards::Award4At2(playCount);
    case 4:
        return BonusAwards::Award4At3(playCount);
    case 5:
        return GetBonusPayRouter(playCount);
    case 6:
        return GetBonusPayLevelRouter(level, playCount);
    case 7:
        return GetBonusPayLevelRouter7(level, playCount);
    default:
        return BonusAwards::Award5At4(playCount);
    }
}

} // namespace orbrush
