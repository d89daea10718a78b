#pragma once

#include "game/core/store/json_convert.h"
#include "game/quests/quest.h"

namespace orbrush {

/// Quests as text, for logs.
struct QuestTexts {
    static std::string ToString(const ZibQuest& quest) { return ZibJsonConvert::Serialize(quest); }
    static std::string ToString(const ZibQuestTask& task) {
        return "[ZibQuestTask: type=" + TypeOf<ZibQuestType>().Format(&task.type) +
               ", identifier=" + task.identifier + ", counter=" + std::to_string(task.counter) +
               ", endCounter=" + std::to_string(task.endCounter) + "]";
    }
};

} // namespace orbrush
