#include "game/progress/skill_profiler.h"

#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/progress/global_data.h"
#include "game/progress/skill.h"
#include "game/services/config/fire_config.h"

namespace orbrush {
namespace {

using Strategy = ZibFireConfig::SkillStrategy;

bool IsValidLevel(int level) {
    return level >= 1 && level < GlobalData::MAX_LEVEL;
}

} // namespace

void ZibSkillProfiler::Init() {
    levelToSkillMap = ZibJsonConvert::DeserializeObscuredPrefs(PP_LEVELS_TO_SKILL, levelToSkillMap);
    levelToBallsReward = ZibJsonConvert::DeserializeObscuredPrefs(PP_LEVELS_TO_BALLS, levelToBallsReward);
}

/// After each change: a game that is killed tells nobody before.
void ZibSkillProfiler::Save() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_LEVELS_TO_SKILL, levelToSkillMap);
    ZibJsonConvert::SerializeObscuredPrefs(PP_LEVELS_TO_BALLS, levelToBallsReward);
}

void ZibSkillProfiler::ReportLevelCompleted(int level, int ballsUsed, bool saveData) {
    const LevelConfigData* row = IsValidLevel(level) ? GlobalData::GetLevelConfig(level) : nullptr;
    if (row)
        levelToSkillMap[level] = CalculateSkill(level, ballsUsed, row->AverageBalls);
    if (saveData)
        Save();
}

int ZibSkillProfiler::GetExtraSkillBalls(int level) {
    if (Strategy(ZibFireConfig::SKILL_STRATEGY) == Strategy::None) {
        ZibLog::Warn("Skill profiler is disabled in config");
        return 0;
    }
    const int balls = GetExtraSkillBallsInternal(level);
    return ZibFireConfig::SKILL_STRATEGY.Has(balls > 0 ? Strategy::Add : Strategy::Subtract) ? balls : 0;
}

int ZibSkillProfiler::GetExtraSkillBallsInternal(int level) {
    if (!IsValidLevel(level) || int(levelToSkillMap.size()) < MINIMUM_DATA_POINTS)
        return 0;
    if (auto decided = levelToBallsReward.find(level); decided != levelToBallsReward.end())
        return decided->second;
    const LevelConfigData* row = GlobalData::GetLevelConfig(level);
    if (!row)
        return 0;
    const int skill = GetPastSkillScore(levelToSkillMap, level);
    const int balls = levelToBallsReward[level] = GetBallsForSkill(
        skill, row->AverageBalls, row->Balls, App().random, {MAX_SUB_PERCENT_SKILL, MAX_ADD_PERCENT_SKILL});
    Save();
    return balls;
}

} // namespace orbrush
