#include "game/tools/skill_test.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/progress/global_data.h"
#include "game/progress/skill.h"

#include <algorithm>

namespace orbrush {

const std::string& TestZibSkillProfilerSkill::Result() {
    level = std::clamp(level, 1, GlobalData::MAX_LEVEL);
    skill = std::clamp(skill, -10, 10);
    if (level != preLevel || skill != preSkill) {
        result = Draw();
        ZibLog::Warn(result);
    }
    preLevel = level;
    preSkill = skill;
    return result;
}

std::string TestZibSkillProfilerSkill::Draw() const {
    const LevelConfigData* row = GlobalData::GetLevelConfig(level);
    if (!row)
        return "There is no level " + std::to_string(level);
    const int change = GetBallsForSkill(skill, row->AverageBalls, row->Balls, App().random);
    return "[" + std::to_string(level) + "]: Avg: " + std::to_string(row->AverageBalls) +
           " Orig:" + std::to_string(row->Balls) + " , Skill: " + std::to_string(skill) +
           " , BallsToAdd = " + std::to_string(change);
}

} // namespace orbrush
